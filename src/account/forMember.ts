import { defineComponent, h, type Component } from 'vue'

/** For routes whose screens go by who is signed in, as `readUser()` tells: it's asked for first where the phone doesn't know. */
export const forMember = (load: () => Promise<{ default: Component }>) => async () => {
  const [{ default: screen }, { default: MemberKnown }] = await Promise.all([load(), import('./MemberKnown.vue')])
  return defineComponent(() => () => h(MemberKnown, () => h(screen)))
}
