/** faces, as characters and as the messenger writes them */
const faces = /[\ud83c-\ud83e][\udc00-\udfff]|[\u2600-\u27bf]|\ufe0f|\[[一-龥]{1,3}\]/g
const words = [
  '请|麻烦|拜托|帮[我忙]|给我|老板娘?|亲|[你您]们?|能不能|能|可以|尽量|一定|务必|先|就|再|都',
  '尽快|尽早|赶[紧快]|抓紧|快[点些]|快一点|早[点些]|早一点|马上|立刻|及时|今[天晚]|明[天早]|[上下]午|下周|周[一二三四五六日末]',
  '安排|下单|收到|回复?|[也就都]行|发货|发[出走]?|寄[出走]?|出货|处理|一下|不|很|有点|着急|加急|急[用需]?',
  '谢谢|多谢|感谢|谢|辛苦|[你您]?好|啦|了|哦|啊|哈|呀|吧|吗|呢|嘛|哟|的|[!！~～?？…]',
].join('|')
const wish = new RegExp(`^(${words})+$`)
/** what makes such words a wish: people are called 老板娘, too */
const point = /急|快|紧|早|马上|发|下单|回复|寄|谢|辛苦|麻烦|拜托|[你您]好/
/** behind the house number, without a blank */
const glued = new RegExp(`([号室楼幢栋座\\d)）])((?:请|麻烦|拜托|尽快|赶紧|急|谢谢|辛苦)(?:${words})*)$`)
/** a question, or which fruit it should be */
const aside = /.{3}[吗吧呢嘛][!！~～]*$|[?？]$|^(麻烦|请|帮我|给我)?(不?要|挑|选|发).{1,8}的$/
/** what the courier has to know stays on the parcel */
const forCourier = /[放送门柜站]|电话|联系|\d/

/** What chats hold beside an address, such as 麻烦快点发 and 谢谢, doesn't belong on a parcel. */
export function withoutTalk(part: string): string {
  const said = part.replace(faces, '')
  if ((wish.test(said) && point.test(said)) || (aside.test(said) && !forCourier.test(said))) return ''
  return said.replace(glued, '$1')
}
