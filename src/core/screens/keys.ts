import { wishBack } from './back'

/**
 * "Enter" after an SMS code, or in a form, does what its button does: the kit's fields keep it to themselves, and sheets have no
 * form. Nothing where that can't be pressed yet.
 */
function sendFrom(field: HTMLElement) {
  const button = field.closest('form')?.querySelector<HTMLElement>('[type=submit]')
    ?? (field.matches('[autocomplete=one-time-code]') ? field.closest('.van-popup, main')?.querySelector<HTMLElement>('.van-button--primary') : undefined)
  button?.click()
  return Boolean(button)
}

const groups: Partial<Record<string, string>> = { tab: '[role=tablist]', radio: '[role=radiogroup]', menuitemradio: '[role=menu]' }
/** From one of several tabs or radios, arrows choose the next one, in a menu they only go there; across a line of tabs they go on scrolling. */
function chooseNext(from: HTMLElement, arrow: string) {
  const role = from.getAttribute('role')!
  const group = from.closest(groups[role]!)
  const isUpright = /Up|Down/.test(arrow)
  if (!group || (role === 'tab' && isUpright !== (group.getAttribute('aria-orientation') === 'vertical'))) return false
  const all = [...group.querySelectorAll<HTMLElement>(`[role=${role}]:is([tabindex], button:enabled)`)]
  const next = all.at((all.indexOf(from) + (/Right|Down/.test(arrow) ? 1 : -1)) % all.length)
  next?.focus()
  if (role !== 'menuitemradio') next?.click()
  return true
}

/** What was unfolded by the button that has the focus is folded away first. */
async function foldOrGoBack(target: EventTarget | null) {
  const isOpen = () => target instanceof HTMLElement && target.matches('[aria-expanded=true]')
  if (isOpen()) {
    (target as HTMLElement).click()
    // some menus say it a tick after they have closed
    await new Promise((done) => setTimeout(done))
    if (!isOpen()) return
  }
  await wishBack()
}

/**
 * Whatever says that it is a button answers the keys of one, too: phones with a keyboard, and switches for hands that can't
 * tap. Real buttons and fields do so by themselves. "Escape", which is also a gesture of those who go by what is read out,
 * goes back.
 */
export function pressByKey() {
  document.addEventListener('keydown', (event) => {
    const { target, key } = event
    if (key === 'Escape') {
      if (!event.defaultPrevented) void foldOrGoBack(target)
      return
    }
    if (key === 'Enter' && !event.isComposing && target instanceof HTMLInputElement && target.value && sendFrom(target)) return event.preventDefault()
    // with "Alt" they go back in the history, with others they select or scroll
    const isPlain = !event.altKey && !event.ctrlKey && !event.metaKey && !event.shiftKey
    if (isPlain && /^Arrow/.test(key) && !event.defaultPrevented && target instanceof HTMLElement && target.matches('[role=tab], [role=radio], [role=menuitemradio]') && chooseNext(target, key)) return event.preventDefault()
    if (!['Enter', ' '].includes(key) || event.defaultPrevented || !(target instanceof HTMLElement)) return
    if (!target.matches('[role=button], [role=tab], [role=checkbox], [role=radio], [role=switch], [role=menuitemradio]') || target.matches('button, input, a[href]')) return
    event.preventDefault()
    target.click()
  })
}
