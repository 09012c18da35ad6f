import { computed } from 'vue'
import type { Page } from '@/ui/list/list'
import type { MaterialFilter } from '../api'
import { selfOf, useCommunityUser, type CommunityUser } from '../member'

type Load<R> = (page: Page<unknown>, filter: MaterialFilter) => Promise<R>

/** Lists of what is the member's own, under their name. */
export function useOwn() {
  const community = useCommunityUser()
  return {
    self: computed(() => community.user && selfOf(community.user)),

    /**
     * A list narrowed to the member. Nobody's list isn't asked for: it would hold everyone's materials. Each first page
     * brings the member's record up to date, too.
     */
    ofMember: <R extends { rows: unknown[]; total: number }>(load: Load<R>, narrow: (user: CommunityUser) => MaterialFilter) =>
      async (page: Page<unknown>, filter: MaterialFilter): Promise<R | { rows: never[]; total: number }> => {
        const user = community.user ?? (await community.fetch())
        const own = narrow(user)
        if (!own.vestId && !own.foundPeopleId) return { rows: [], total: 0 }
        const found = await load(page, { ...filter, ...own })
        if (page.number === 1) void community.fetch().catch(() => {})
        return found
      },
  }
}
