import type { NavigationGuardWithThis } from 'vue-router'

export const unsigned = '签约未完成'
export const isSigned = ({ code }: { code?: unknown }) => code === '0000'

/** The bar above the screen claims nothing either. */
export const nameResult: NavigationGuardWithThis<undefined> = ({ name, query }) =>
  isSigned(query) || query.navBarTitle === unsigned || { name: name!, query: { ...query, navBarTitle: unsigned }, replace: true }
