import { nextTick } from 'vue'

/**
 * What the kit's menu leaves unsaid: which of its lines is folded down, and which choice holds. Called whenever one opens or
 * closes. Reading goes on in what has opened; keys would reach only the chosen one else.
 */
export async function tellMenu(menu?: Element) {
  await nextTick()
  for (const line of menu?.querySelectorAll('.van-dropdown-menu__item') ?? [])
    line.setAttribute('aria-expanded', String(Boolean(line.querySelector('.van-dropdown-menu__title--active'))))
  for (const choice of menu?.querySelectorAll('.van-dropdown-item__option') ?? []) {
    choice.setAttribute('role', 'menuitemradio')
    choice.setAttribute('aria-checked', String(choice.matches('.van-dropdown-item__option--active')))
    choice.setAttribute('tabindex', '0')
  }
  const line = menu?.querySelector('[aria-expanded=true]')
  const opened = line && menu?.querySelector(`[role=menu][aria-labelledby="${line.id}"]`)
  if (opened && !opened.contains(document.activeElement)) (opened.querySelector<HTMLElement>('[aria-checked=true], [aria-pressed=true]') ?? opened.querySelector<HTMLElement>('[role=menuitemradio], button'))?.focus({ preventScroll: true })
}
