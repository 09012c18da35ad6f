import type { NavigationGuardWithThis } from 'vue-router'
import { canGoBack } from '@/core/screens/back'
import { router } from '@/core/screens/router'

/** Behind the result lie the payment institution's pages. The member's own page is put between, for whichever way they go back. */
export const layWayBack: NavigationGuardWithThis<undefined> = async ({ fullPath }, from) => {
  if (from.matched.length || canGoBack()) return true
  // at hand at once: the page between isn't seen
  await import('./SignResult.vue')
  const end = router.afterEach(() => {
    end()
    void router.push(fullPath)
  })
  return { name: 'ucenter' }
}
