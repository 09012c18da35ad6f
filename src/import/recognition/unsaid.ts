const mobiles = /(?:^|\D)((?:\+?86[ -]?)?1\d{2}[ -]?\d{4}[ -]?\d{4})(?!\d)/g
/** "2箱" and "来两箱", not the "×6盒" of a goods' name */
const several = /(?:^|[^\d×x*第])((?:[2-9]|[1-9]\d{1,2}|[两二三四五六七八九十][一二三四五六七八九十]{0,2})\s*[箱件份盒])/i

/** "x2" and "*3", not a size such as "30x40" */
const times = /(?:^|[^\w.])([x×*]\s*(?:[2-9]|[1-9]\d{1,2}))(?=$|[\s，,。;；[])/i
/** either of them, alone */
export const pieces = /^([x×*]\d{1,3}|(\d{1,3}|[一两二三四五六七八九十]{1,3})[件箱份盒])$/i

/** the number of pieces behind an address, in a cell or a part of its own, or behind a room: "3幢201 2"; three digits only behind a phone */
export const behindAddress = /(\d{11}[，,]\s*|(?:\t|\d{3} |[室，,;；])\s*(?!\d{3}))(\d{1,3})(?=[^\S\n]*(?:\n|$))/g

/** How many pieces somebody asks for, in their own words: "两箱", "x3" or "2"; "" for one, or for nothing said. */
function amountIn(text: string): string {
  const behind = [...text.matchAll(behindAddress)].map(([, , pieces]) => pieces).find((pieces) => Number(pieces) > 1)
  return several.exec(text)?.[1] ?? times.exec(text)?.[1] ?? behind ?? ''
}

/** What a pasted text says beyond the one address that is taken from it, and for one piece. `others` come after that one. */
export function unsaid(text: string, others = ''): string {
  const phones = new Set([...text.matchAll(mobiles)].map(([, phone]) => phone!.replace(/\D/g, '').slice(-11)))
  // what the others get isn't this one's
  const amount = amountIn(text.slice(0, text.length - others.length))
  return [
    others ? '这是第一位收件人，导入后再识别下一位' : phones.size > 1 && `原文有${phones.size}个手机号，请核对`,
    amount && `原文写着“${amount}”，请核对订单件数`,
  ].filter(Boolean).join('；')
}
