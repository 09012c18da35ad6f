import { wishBack } from './back'

/**
 * Whatever says that it is a button answers the keys of one, too: phones with a keyboard, and switches for hands that can't
 * tap. Real buttons and fields do so by themselves. "Escape", which is also a gesture of those who go by what is read out,
 * goes back.
 */
export function pressByKey() {
  document.addEventListener('keydown', (event) => {
    const { target, key } = event
    if (key === 'Escape') return void wishBack()
    if (!['Enter', ' '].includes(key) || event.defaultPrevented || !(target instanceof HTMLElement)) return
    if (!target.matches('[role=button], [role=tab], [role=checkbox], [role=radio], [role=switch], [role=menuitemradio]') || target.matches('button, input, a[href]')) return
    event.preventDefault()
    target.click()
  })
}
