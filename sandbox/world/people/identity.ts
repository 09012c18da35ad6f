import type { Identity } from './member'

const families = '王李张刘陈杨赵黄周吴徐孙胡朱高林何郭马罗梁许陶夏邓贾阮丁任顾潘万钱汪姚韩曹彭董田袁唐谢宋付方苏沈施蒋冯郑'
const isOwnName = new RegExp(`^[${families}](?!.*[姐妹婶家记])..?$`)
export const women = '桂芳 秀英 丽华 淑珍 玉兰 海燕 春梅 雪梅 佳怡 美玲 红霞 晓琴'.split(' ')
const men = '建国 志强 国庆 永康 文杰 立军 海涛 明辉 德胜 卫东'.split(' ')
const isMan = /师傅|老[高邓夏]|小马哥|大伯|阿明|[军明]$/

/** 17 digits and the one that proves them */
function proven(digits: string) {
  const sum = [...digits].reduce((all, digit, i) => all + Number(digit) * (2 ** (17 - i) % 11), 0)
  return digits + '10X98765432'[sum % 11]
}
/** One digit that was typed wrongly is found out. */
export const isMistyped = (idNo: string) => /^\d{17}[\dXx]$/.test(idNo) && proven(idNo.slice(0, 17)) !== idNo.toUpperCase()

/** The last sign of a number is typed as "X" or "x". */
export const isSameNumber = (one?: string, other?: string) => one?.toUpperCase() === other?.toUpperCase()

/** No district has this code, so the number is nobody's. */
const idNumber = (born: string, order: number) => proven(`330199${born}${String(order).padStart(3, '0')}`)

/** Who stands behind a name in the app: a person by that name, or whoever runs the shop, called as its sign says. */
export function identityOf(nickName: string, peopleId: number): Identity {
  const man = isMan.test(nickName) || (!isOwnName.test(nickName) && !/[姐妹姨婶妈婆]|姑娘|阿芳/.test(nickName) && peopleId % 2 === 1)
  const family = [...nickName].reverse().find((sign) => families.includes(sign)) ?? families[peopleId % families.length]!
  const given = man ? men : women
  const two = (number: number) => String(number).padStart(2, '0')
  return {
    realName: isOwnName.test(nickName) ? nickName : family + given[peopleId % given.length]!, idType: 1,
    idNo: idNumber(`${1966 + ((peopleId * 7) % 31)}${two(1 + ((peopleId * 5) % 12))}${two(1 + ((peopleId * 11) % 28))}`, 2 * (peopleId % 500) + (man ? 1 : 0)),
  }
}
