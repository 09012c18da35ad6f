import { router } from '@/core/screens/router'

let take: ((keyword: string) => unknown) | undefined

/**
 * Lets the member type a keyword on a screen of its own. `taken` gets it, trimmed, before that screen closes; "" for
 * searching for nothing. Who leaves it another way keeps the old keyword.
 */
export function pickKeyword(lastKeywords: string, taken: (keyword: string) => unknown) {
  take = taken
  return router.push({ name: 'goodsSearch', query: { lastKeywords } })
}

export const handKeyword = (keyword: string) => take?.(keyword)
