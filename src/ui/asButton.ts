import 'vant/es/button/index.css'

/** `v-bind="asButton(tappable)"`: what takes a tap only on some screens is a button to a screen reader only there. */
export const asButton = (takesTap: unknown) => (takesTap ? ({ role: 'button', tabindex: 0 } as const) : {})

/** `v-bind="asGroup('商品1')"`: fields that stand in a form several times are told apart by the card they are in. */
export const asGroup = (name: string) => ({ role: 'group', 'aria-label': name }) as const

/** Makes a plain `<button>` look as the kit's: lists draw so many that phones feel what each of the kit's own costs. */
export const buttonLook = (type: 'default' | 'primary', size: 'normal' | 'small' | 'mini', plain = false) =>
  `van-button van-button--${type} van-button--${size}${plain ? ' van-button--plain' : ''}`
