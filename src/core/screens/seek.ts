import { spotIn } from './focus'
import { smooth } from './motion'

const isShown = (one: HTMLElement) => one.getClientRects().length > 0
const isInSight = (one: HTMLElement) => {
  const { left, top, height } = one.getBoundingClientRect()
  return one.contains(document.elementFromPoint(left + 4, top + height / 2))
}

const typed = 'input:not([type=file]), textarea'
const pressed = '[role=checkbox], [role=radio], [role=button], button'

/** "手机号*" and "请输入手机号" both mean 手机号, "省/市/区" 省市区; what stands beside a name isn't part of it. */
const nameOf = (text: string) => text.split(/[*:：(（]/)[0]!.replace(/^请(输入|填写|选择)|\//g, '').trim()
/** a field called 电子邮箱 may ask for the 邮箱地址; `data-also` is what else messages call it */
const namesOf = (one: HTMLElement) => {
  const told = ['data-also', 'aria-label', 'placeholder'].flatMap((name) => one.getAttribute(name) || [])
  return (told.length ? told : [one.textContent]).map(nameOf)
}

/** What a title names: a field, a button that adds a photo, or one that opens a choice. */
function fieldUnder(title: HTMLElement) {
  const row = title.closest<HTMLElement>('.van-cell, section') ?? title
  // a row of several fields marks the one that is wrong
  return row.matches(pressed) ? row : row.querySelector<HTMLElement>('[data-wrong] input') ?? row.querySelector<HTMLElement>(typed) ?? row.querySelector<HTMLElement>('[aria-label^=添加]') ?? row.querySelector<HTMLElement>(pressed)
}

/**
 * The place in the form that a message speaks of: "请选择运单号" ends with what the form calls it, "验证码不正确" begins so,
 * "请重新获取验证码" with a button. Where the form has another name for it, what still has to be filled in is the first empty
 * field, or the first part that is folded.
 */
function placeOf(message: string, area: Element) {
  const asked = message.replace(/[!！~～。]+$/, '')
  if (/^已|成功/.test(asked)) return undefined
  const shown = (names: string) => [...area.querySelectorAll<HTMLElement>(names)].filter(isShown)
  if (asked.includes('同意')) return shown('[role=checkbox][aria-label*=同意]')[0]
  const all = shown(`.van-cell__title, h2, h3, [data-also], ${typed}, button`).flatMap((one) => namesOf(one).map((name) => ({ one, name }))).filter(({ name }) => name.length > 1)
  const named = all.filter(({ name }) => asked.endsWith(name) || asked.startsWith(name))
  const longest = Math.max(...named.map(({ name }) => name.length))
  // "请输入昵称" also means 微信昵称
  const place = (named.find(({ name }) => name.length === longest) ?? all.find(({ name }) => name.endsWith(asked.replace(/^请(输入|填写|选择)/, ''))))?.one
  const rest = /^请(填写|输入|粘贴|完善)/.test(asked) ? 'input:placeholder-shown, textarea:placeholder-shown' : /^请补全/.test(asked) && '[aria-expanded=false]'
  if (asked.startsWith('请')) return place ?? (rest ? shown(rest)[0] : undefined)
  // "商品已售完" tells of goods, not of a field
  return place && (place.matches(typed) || fieldUnder(place)?.matches(typed)) ? place : undefined
}

/** Says at the field itself what is wrong with it, until somebody changes it, or what stands in one row with it. */
function mark(field: HTMLElement, message: string) {
  const marks = { 'aria-description': message, ...(field.matches(typed) && { 'aria-invalid': 'true' }) }
  for (const [name, value] of Object.entries(marks)) field.setAttribute(name, value)
  const clear = () => Object.keys(marks).forEach((name) => field.removeAttribute(name))
  const row = field.closest('.van-cell, section') ?? field
  // `capture`, as the click that sent the form may still be on its way up through the row
  for (const change of ['input', 'click']) row.addEventListener(change, clear, { once: true, capture: true })
}

/**
 * Leads to what a message asks for: "请选择运单号" is said where the form is sent, and the number may stand far above. It comes
 * into sight, and whoever has pressed a button goes on there; who types elsewhere by now isn't disturbed. Returns the place.
 */
export function seek(message: string) {
  const area = [...document.querySelectorAll<HTMLElement>('[aria-modal=true]:not([inert])')].filter(isShown).at(-1) ?? document.querySelector('#app-box')
  const place = area && placeOf(message, area)
  if (!place) return undefined
  if (!isInSight(place)) (place.closest('.van-cell, section') ?? place).scrollIntoView({ block: 'start', behavior: smooth() })
  const field = place.matches(typed) || place.matches(pressed) ? place : fieldUnder(place)
  if (!field || spotIn(area)?.matches(typed) !== false) return place
  mark(field, message)
  field.focus({ preventScroll: true })
  return place
}
