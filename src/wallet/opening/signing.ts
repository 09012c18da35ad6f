import type { NavigationGuardWithThis } from 'vue-router'
import { canGoBack } from '@/core/screens/back'
import { router } from '@/core/screens/router'

export const unsigned = '签约未完成'
export const isSigned = ({ code }: { code?: unknown }) => code === '0000'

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

/** The bar above the screen claims nothing either. */
export const nameResult: NavigationGuardWithThis<undefined> = ({ name, query }) =>
  isSigned(query) || query.navBarTitle === unsigned || { name: name!, query: { ...query, navBarTitle: unsigned } }
