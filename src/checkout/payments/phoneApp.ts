import { bridge, type PaymentChannel } from '@/core/phone/bridge'
import { storedText } from '@/core/phone/stored'
import { router } from '@/core/screens/router'
import { $tool } from '@/core/screens/tool'
import { releasePayment } from './release'

const names = { wxpay: '微信支付', alipay: '支付宝支付' }

const paySuccess = storedText('paySuccess', 'login')

export const unsupported = (app: keyof typeof names) => `当前环境不支持${names[app]}`

/** The way into a payment app, or why there is none. */
async function channelTo(app: keyof typeof names): Promise<PaymentChannel | string> {
  try {
    const channels = (await bridge?.paymentChannels()) ?? []
    return channels.find((one) => one.id === app) ?? unsupported(app)
  } catch (error) {
    return `获取支付通道列表失败：${error instanceof Error ? error.message : String(error)}`
  }
}

/** Nothing can be paid here: the payment is released, and the member told why. */
export async function refusePayment(why: string, outTradeNo: string) {
  releasePayment(outTradeNo)
  await (bridge ? bridge.alert(why) : $tool.showAlert(`${why}\n请在Velmora App中支付`))
  return false
}

/**
 * Lets the member pay a placed payment in the messenger or in Alipay, with the statement that the server made for it.
 * True when it is paid. What isn't paid is released, and the member has been told.
 */
export async function payInApp(app: keyof typeof names, statement: string, outTradeNo: string): Promise<boolean> {
  const channel = await channelTo(app)
  if (typeof channel === 'string') return refusePayment(channel, outTradeNo)
  bridge?.showWaiting()
  const uncover = () => {
    leave()
    bridge?.hideWaiting()
  }
  // some never answer: whoever goes back meanwhile isn't to find the whole phone covered
  const leave = router.afterEach(uncover)
  try {
    await channel.pay(statement)
    paySuccess.set('1')
    return true
  } catch {
    $tool.showMessage('支付失败')
    releasePayment(outTradeNo)
    return false
  } finally {
    uncover()
  }
}

/** What a server gives for a payment in the messenger app. */
export interface MessengerPayment {
  appid: string
  timestamp: string | number
  noncestr: string
  package: string
  sign: string
  partnerid: string
  prepayid: string
  outTradeNo: string
}

export function payInMessenger({ outTradeNo, ...placed }: MessengerPayment): Promise<boolean> {
  const { appid, timestamp, noncestr, package: order, sign, partnerid, prepayid } = placed
  return payInApp('wxpay', JSON.stringify({ appid, timestamp, noncestr, package: order, sign, partnerid, prepayid }), outTradeNo)
}
