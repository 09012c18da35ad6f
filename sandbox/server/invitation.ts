import { internship } from '../world/applications'
import { deposit, fee } from '../world/deposits'
import type { Member } from '../world/people'

/** what the ways in ask for */
const ways: Record<string, string> = {
  1: `填写入驻申请，付服务费￥${fee}`,
  4: '填写入驻申请，无需付费',
  5: '填写入驻申请，上传残疾人证，等待审核',
  8: `填写入驻申请，等推荐人和平台审核；实习期${internship}个月`,
  10: `填写入驻申请，付保证金￥${deposit}；90天内卖满￥${deposit}，可申请退还`,
}

/** The platform's own page behind a member's code, in the messenger's browser; without a way it asks for a helper. */
export function invitation({ nickName, headImageUrl }: Member, way: string | undefined, signIn: string) {
  const [what, ...steps] = way
    ? ['邀请您成为Velmora掌柜，把产地鲜果卖给自己的顾客', '用手机号登录', ways[way] ?? '填写入驻申请', '入驻后即可为顾客下单']
    : ['邀请您一起打理店铺，成为子账号', '用手机号登录', '等对方同意']
  return `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>邀请</title>
<style>
  body { box-sizing: border-box; min-height: 100vh; margin: 0; padding: 96px 32px 32px; background: #fff; color: #1d1b22; font: 16px/24px system-ui, sans-serif; text-align: center; }
  img { width: 80px; height: 80px; border-radius: 50%; }
  h1 { margin: 12px 0 4px; font-size: 20px; line-height: 28px; }
  p { margin: 0 0 32px; text-wrap: balance; }
  ol { display: inline-block; margin: 0 0 40px; padding-left: 24px; color: #5c5866; text-align: left; line-height: 32px; }
  a { display: block; border-radius: 24px; background: #e62129; color: #fff; font-weight: 600; line-height: 48px; text-decoration: none; }
</style>
<img src="${headImageUrl}" alt="">
<h1>${nickName.replaceAll('<', '&lt;')}</h1>
<p>${what}</p>
<ol>${steps.map((step) => `<li>${step}</li>`).join('')}</ol>
<a href="${signIn}">接受邀请，去登录</a>
</html>`
}
