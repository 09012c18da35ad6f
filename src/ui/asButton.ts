import 'vant/es/button/index.css'

/** `v-bind="asButton(tappable)"`: what takes a tap only on some screens is a button to a screen reader only there. */
export const asButton = (takesTap: unknown) => (takesTap ? ({ role: 'button', tabindex: 0 } as const) : {})

/** Makes a plain `<button>` look as the kit's: lists draw so many that phones feel what each of the kit's own costs. */
export const buttonLook = (type: 'default' | 'primary', size: 'normal' | 'small' | 'mini', plain = false) =>
  `van-button van-button--${type} van-button--${size}${plain ? ' van-button--plain' : ''}`
