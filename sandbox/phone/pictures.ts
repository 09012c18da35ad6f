import { choose, toast } from './dialogs'
import { behindCode, openMiniProgram } from './miniProgram'
import { device, note } from './state'

/** What a browser offers for a picture that a finger rests on; the messenger's reads codes, too. */
export async function offerPicture(address: string) {
  const code = device === 'messenger' && behindCode(address)
  const choice = await choose(['保存图片', '发送给朋友', ...(code ? ['识别图中的码'] : [])], '取消')
  if (choice === 0) {
    note('saved', address)
    toast('已保存到手机')
  } else if (choice === 1) {
    note('shared', { type: 'image', pictures: [address] })
    toast('已发送')
  } else if (choice === 2 && code) follow(code)
}

function follow(code: NonNullable<ReturnType<typeof behindCode>>) {
  if ('page' in code) openMiniProgram(code.page)
  else location.href = code.address
}

/** A finger rests on any picture of the page. */
export function holdPictures() {
  let timer: ReturnType<typeof setTimeout>
  let start = { x: 0, y: 0 }
  addEventListener('pointerdown', ({ target, clientX: x, clientY: y }) => {
    clearTimeout(timer)
    start = { x, y }
    if (target instanceof HTMLImageElement) timer = setTimeout(() => void offerPicture(target.src), 600)
  }, true)
  addEventListener('pointermove', ({ clientX, clientY }) => Math.hypot(clientX - start.x, clientY - start.y) > 10 && clearTimeout(timer), true)
  for (const end of ['pointerup', 'pointercancel']) addEventListener(end, () => clearTimeout(timer), true)
}
