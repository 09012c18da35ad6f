const names = { minus: '减少', input: '件数', plus: '增加' }

/** `<VanStepper v-named>`: the kit gives its two buttons, and the number between them, no names, and an endless one no value. */
export const vNamed = {
  mounted(stepper: HTMLElement) {
    for (const [part, name] of Object.entries(names)) stepper.querySelector(`.van-stepper__${part}`)?.setAttribute('aria-label', name)
    stepper.querySelector('[aria-valuemax=Infinity]')?.removeAttribute('aria-valuemax')
  },
}
