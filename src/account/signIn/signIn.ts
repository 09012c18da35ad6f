import { bridge, type SignInService } from '@/core/phone/bridge'
import { Failure, type CallOptions } from '@/core/servers/http'
import { registerPushes } from '@/core/phone/pushes'
import { once } from '@/core/servers/requests'
import { goOn, isSomebodyAwaited } from '@/core/screens/signingIn'
import { asleep, beginSession, suspendSession } from '@/core/servers/session'
import { $tool } from '@/core/screens/tool'
import { openLogin } from '../api'
import { fetchUser } from '../member'

function begin(given: Awaited<ReturnType<typeof openLogin>>) {
  if (!given.token) throw new Failure({ message: '登录失败' })
  if (!asleep.value) suspendSession()
  beginSession(given)
}

/**
 * Signs in with what a screen has to prove who the member is, who then goes on where they were sent to the login.
 * Rejects when the server refuses; `busy` while it runs.
 */
export function useSignIn() {
  // signed in, but something after that has failed: trying again goes on there, as a code opens only one door
  let accepted = ''
  return once(async (path: string, proof: object, params?: CallOptions['params']) => {
    if (accepted !== JSON.stringify(proof)) {
      begin(await openLogin(path, proof, params))
      accepted = JSON.stringify(proof)
    }
    // where no answer comes, the phone is registered as other screens open
    await registerPushes().catch((error) => {
      if (!(error instanceof Failure && error.noReply)) throw error
    })
    const user = isSomebodyAwaited() ? await fetchUser() : undefined
    $tool.showMessage('登录成功')
    await goOn(user)
  })
}

const orSay = <T>(work: Promise<T>, message: string) =>
  work.catch((): never => {
    throw new Failure({ message })
  })

/** The member's account with the messenger or with Apple, after they have allowed its use. */
export async function outsideAccount(id: 'weixin' | 'apple'): Promise<SignInService> {
  const services = await orSay(bridge?.signInServices() ?? Promise.resolve([]), '获取登录授权服务列表失败')
  const service = services.find((one) => one.id === id)
  if (!service) throw new Failure({ message: `当前环境不支持${id === 'weixin' ? '微信' : id}登录` })
  if (!service.authorization) await orSay(service.signIn(), '登录认证失败')
  return service
}
export const messengerUser = (service: SignInService) => orSay(service.getUserInfo(), '获取用户信息失败')
