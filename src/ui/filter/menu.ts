import { nextTick } from 'vue'

/** What the kit's menu leaves unsaid: which of its lines is folded down, and which choice holds. Called whenever one opens or closes. */
export async function tellMenu(menu?: Element) {
  await nextTick()
  for (const line of menu?.querySelectorAll('.van-dropdown-menu__item') ?? [])
    line.setAttribute('aria-expanded', String(Boolean(line.querySelector('.van-dropdown-menu__title--active'))))
  for (const choice of menu?.querySelectorAll('.van-dropdown-item__option') ?? []) {
    choice.setAttribute('role', 'menuitemradio')
    choice.setAttribute('aria-checked', String(choice.matches('.van-dropdown-item__option--active')))
  }
}
