import type { Bridge, PaymentChannel, ShareMessage, SignInService } from '../../src/core/phone/bridge'
import { comeBack, leaveTo } from './apps'
import { ask, choose } from './dialogs'
import { openMiniProgram } from './miniProgram'
import { isMissing, takeMoney } from './money'
import { isTest, note, settings } from './state'

async function share(message: ShareMessage) {
  if (settings.share === 'cancelled') throw new Error('用户取消')
  note('shared', message)
}

/** Another app takes the member's money, then this one comes back and learns the result. */
async function pay(name: string, statement: string) {
  // as it stands when the payment begins
  const { payment } = settings
  note('paid', statement)
  leaveTo(name, '正在支付…')
  const isTaken = await takeMoney(statement)
  await new Promise((resolve) => setTimeout(resolve, isTest ? 0 : 1200))
  comeBack()
  if (payment === 'silent') await new Promise(() => {})
  if (!isTaken || payment !== 'paid') throw new Error(payment === 'cancelled' ? '用户取消' : '支付失败')
}

function account(id: string, name: string): SignInService {
  const service: SignInService = {
    id,
    async signIn() {
      if ((await ask(`Velmora 申请使用您的${name}账号登录`, ['允许', '拒绝'])) !== 0) throw new Error('用户拒绝')
      service.authorization = { credential: `credential-${settings.owner}`, user: id === 'apple' ? `apple-${settings.owner}` : undefined }
    },
    getUserInfo: async () => ({ openId: `open-${settings.owner}`, unionId: `union-${settings.owner}` }),
  }
  return service
}
const accounts = [account('weixin', '微信'), account('apple', 'Apple')]

export const services: Pick<Bridge, 'shareServices' | 'share' | 'signInServices' | 'paymentChannels'> = {
  async shareServices() {
    if (settings.share === 'absent') return []
    return [{
      id: 'weixin',
      description: '微信',
      authenticated: true,
      authorize: async () => {},
      send: share,
      launchMiniProgram({ path }) {
        if (isMissing(path)) throw new Error('未安装微信')
        openMiniProgram(path)
      },
    }]
  },

  async share(message) {
    const target = await choose(['微信好友', '朋友圈', '更多应用'], '取消')
    if (target < 0) throw new Error('用户取消')
    await share(target === 1 ? { ...message, extra: { scene: 'WXSceneTimeline' } } : message)
  },

  signInServices: async () => accounts,

  async paymentChannels() {
    if (settings.payment === 'absent') return []
    const channel = (id: string, name: string): PaymentChannel => ({ id, pay: (statement) => pay(name, statement) })
    return [channel('wxpay', '微信支付'), channel('alipay', '支付宝')]
  },
}
