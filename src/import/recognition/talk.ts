/** faces, as characters and as the messenger writes them */
const faces = /[\ud83c-\ud83e][\udc00-\udfff]|[\u2600-\u27bf]|\ufe0f|\[[一-龥]{1,3}\]/g
const words = [
  '请|麻烦|拜托|帮[我忙]|给我|老板娘?|[大小]?[姐哥妹]|阿姨|美女|帅哥|亲|[你您]们?|我|能不能|能|可以|尽量|一定|务必|先|就|再|都',
  '尽快|尽早|赶[紧快]|抓紧|快[点些]|快一点|早[点些]|早一点|马上|立刻|及时|今[天晚]|明[天早]|[上下]午|下周|周[一二三四五六日末]',
  '安排|下单|收到|回复?|[也就都]行|发货|发[出走]?|寄[出走]?|出货|处理|一下|不|很|有点|着急|加急|急[用需]?',
  '谢谢|多谢|感谢|谢|辛苦|[你您]?好|啦|了|哦|啊|哈|呀|吧|吗|呢|嘛|哟|的|[!！~～?？…]',
].join('|')
const wish = new RegExp(`^(${words})+$`)
/** what makes such words a wish: people are called 老板娘, too */
const point = /急|快|紧|早|马上|发|下单|收到|安排|回复|寄|谢|辛苦|麻烦|拜托|[你您]好/
/** a question, or which fruit it should be */
const aside = /(.{3}[吗呢嘛]|..[^网酒书水茶餐啡]吧)[!！~～]*$|[?？]$|^(麻烦|请|帮我|给我)?(不?要|挑|选|发).{1,8}的$/
/** what is settled with the seller: money, wrapping, how ripe, by whom it is sent */
const deal = new RegExp([
  '多少钱|什么时候|[转付收]了?[钱款账]|钱.*[转付]|[转付]你|^(一?共|合计)?[￥¥]?\\d+(\\.\\d+)?(元|块钱?)$',
  '礼物|送人|送礼|包装|卡片|贺卡|[好大小熟生甜脆软硬]一?点的?$|新鲜|[上下]次|还是那个|通知|[上着]吃|坏的?了?$|坏果|前.{0,2}到$',
  '^要?[发走寄用]?(顺丰|京东|圆通|中通|申通|韵达|极兔|德邦|邮政|EMS)(快递|速运|物流|冷链)?$',
].join('|'))
const number = '(?:\\d{1,3}|[一两二三四五六七八九十半]{1,3})'
/** how much of what: 要三箱香梨, 水蜜桃x3, 5斤装的 */
const amount = new RegExp(`${number}\\s*[箱件份盒斤袋筐]|^[一-龥]+[x×*]${number}$`, 'i')
/** what was ordered; friends are called so, too, but hardly a house */
export const fruit = /^.{0,4}(桃子?|[香雪]?梨|[西甜蜜香]瓜|莓|橙子?|[橘桔]子?|柚子?|葡萄|阳光玫瑰|提子?|苹果|芒果|樱桃|车厘子|荔枝|枇杷|李子|猕猴桃|玉米|番茄|西红柿)$/
const place = /[路街巷弄号楼幢栋室座村]|单元|小区|花园|大厦|[店馆厅院校厂司站]$/
/** behind the house number, without a blank */
const glued = new RegExp(`([号室楼幢栋座\\d)）])((?:请|麻烦|拜托|尽快|赶紧|急|谢谢|辛苦)(?:${words})*|(?:[要来发订]|我要|给我发?)${number}[箱件份盒斤].*|[一两二三四五六七八九十]+[箱件份盒]|(?:[今明后]天|什么时候|能不能|能[到发]).*[吗呢吧?？])$`)
/** what the courier has to know stays on the parcel */
export const forCourier = /[放门柜站旁]|送(?![人礼])|对面|收货|电话|联系/

/** What chats hold beside an address, such as 麻烦快点发, 要三箱香梨 and 谢谢, doesn't belong on a parcel. */
export function withoutTalk(part: string): string {
  const said = part.replace(faces, '').replace(/^[#＃]?接龙$/, '')
  if (wish.test(said) && point.test(said)) return ''
  if (!forCourier.test(said) && ((aside.test(said) && !/\d/.test(said)) || (!place.test(said) && (deal.test(said) || amount.test(said))))) return ''
  return said.replace(glued, '$1')
}
