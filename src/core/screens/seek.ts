import { smooth } from './motion'

const isInSight = (title: HTMLElement) => {
  const { left, top, height } = title.getBoundingClientRect()
  return title.contains(document.elementFromPoint(left + 4, top + height / 2))
}

/**
 * Brings what a message asks for into sight: "请选择运单号" is said where the form is sent, and the number may stand far
 * above. Such a message ends with what the form calls it.
 */
export function seek(message: string) {
  const asked = message.replace(/[!！~。]$/, '')
  if (!asked.startsWith('请')) return
  const title = [...document.querySelectorAll<HTMLElement>('main .van-cell__title, main h2, main h3')].find((one) => {
    // its star, and what stands beside it, aren't part of the name
    const name = one.textContent.split('*')[0]!.trim()
    return name.length > 1 && asked.endsWith(name) && one.offsetParent
  })
  if (title && !isInSight(title)) (title.closest('.van-cell, section') ?? title).scrollIntoView({ block: 'start', behavior: smooth() })
}
