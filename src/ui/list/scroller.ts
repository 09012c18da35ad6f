import { inject, onScopeDispose, provide, type InjectionKey } from 'vue'
import type { List } from './list'

/** What a `<Scroller>` gives to the lists inside it. */
export interface ScrollerParts {
  /** what scrolls */
  area: () => HTMLElement | null
  /** lists that pulling down refreshes */
  lists: Set<List>
  /** run when the content has moved or changed its height; `anew`: a new movement of the member's begins */
  moved: Set<(anew: boolean) => void>
  toTop: (offset?: number) => void
}

const key: InjectionKey<ScrollerParts> = Symbol('scroller')

export const provideScroller = (parts: ScrollerParts) => provide(key, parts)

/** Joins the scroller around the calling component. */
export function useScroller(list: List, moved: (anew: boolean) => void): ScrollerParts {
  const parts = inject(key)
  if (!parts) throw new Error('A list needs a <Scroller> around it.')
  parts.lists.add(list)
  parts.moved.add(moved)
  onScopeDispose(() => {
    parts.lists.delete(list)
    parts.moved.delete(moved)
  })
  return parts
}
