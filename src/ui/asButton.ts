/** `v-bind="asButton(tappable)"`: what takes a tap only on some screens is a button to a screen reader only there. */
export const asButton = (takesTap: unknown) => (takesTap ? ({ role: 'button', tabindex: 0 } as const) : {})
