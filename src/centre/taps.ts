import { router } from '@/core/screens/router'
import { readUser } from '@/core/servers/session'
import { countUse } from '@/core/servers/usage'
import { checkIdentity } from '@/account'

/** Reports what was tapped; for the ways in to a larger place, `byLevel` tells distributors from others. */
export const tapped = (buriedPointName: string, byLevel = false) =>
  countUse({
    appSource: 6, locationName: '我的', locationType: 1, buriedPointName, buriedPointType: 2,
    userRole: !byLevel ? 0 : readUser()?.level === 2 ? 1 : 2,
  })

/** For what only members with a certified identity may do. */
async function openCertified(route: string, name: string) {
  if (!(await checkIdentity({ toCenter: '1' }))) return
  tapped(name, true)
  await router.push({ name: route })
}
export const invite = () => openCertified('qrc', '邀请入驻')
export const upgradeWallet = () => openCertified('addTonly', '升级钱包')
