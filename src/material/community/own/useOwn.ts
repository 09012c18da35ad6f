import { computed } from 'vue'
import { ofSomebody, type LoadMaterials, type MaterialFilter } from '../api'
import { selfOf, useCommunityUser, type CommunityUser } from '../member'

/** Lists of what is the member's own, under their name. */
export function useOwn() {
  const community = useCommunityUser()
  return {
    self: computed(() => community.user && selfOf(community.user)),

    /** A list narrowed to the member. Each first page brings the member's record up to date, too. */
    ofMember: <R>(load: LoadMaterials<R>, narrow: (user: CommunityUser) => MaterialFilter): LoadMaterials<R | { rows: never[]; total: number }> =>
      async (page, filter) => {
        if (page.number === 1) void community.fetch().catch(() => {})
        const own = narrow(community.user ?? (await community.fetch()))
        return ofSomebody(load)(page, { ...filter, ...own })
      },
  }
}
