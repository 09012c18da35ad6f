import { room } from '..'
import { Refusal } from '../../server/answer'
import { people } from '.'

/** Accounts elsewhere that members sign in with. Each credential names its owner. */
export const accounts = room((world) => {
  const apple = new Map<string, number>()
  const check = (id: string, owner: string, credential: string | undefined) => {
    if (!credential || id !== `${owner}-${credential.replace('credential-', '')}`) throw new Refusal('L001', '授权无效')
  }
  return {
    /** the member with this messenger account */
    messenger(openId = '', credential?: string) {
      check(openId, 'open', credential)
      const one = people(world).all().find((member) => member.openId === openId)
      if (!one) throw new Refusal('L001', '账号不存在')
      return one.peopleId
    },
    /** the member with this Apple account; nobody before it was bound */
    apple(userId = '', credential?: string) {
      check(userId, 'apple', credential)
      return apple.get(userId)
    },
    bindApple: (userId: string, peopleId: number) => void apple.set(userId, peopleId),
  }
})
