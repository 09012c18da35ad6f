import type { LocationQueryRaw } from 'vue-router'
import { handover } from '@/core/screens/handover'
import { Failure } from '@/core/servers/http'
import { id, number, record, sameId, text, type Id } from '@/core/values/record'
import { loaded } from '@/core/servers/requests'
import { stored } from '@/core/phone/stored'
import { ask, type Made } from '../api'

type NamedScreen = { name: string; query?: LocationQueryRaw }

/** Who the signed-in member is in the community. */
export type CommunityUser = ReturnType<typeof toUser>
const toUser = record({
  /** 1 runs an official account, 2 may publish, 3 reads */
  userType: (type: unknown) => number(type, 3),
  peopleId: id, peopleNickname: text, peopleIcon: text, vestId: id, vestName: text, vestHeadimgUrl: text, whiteListTitleName: text,
})

const kept = stored<CommunityUser>('myUserDetail', 'login')

const held = handover(() => ({
  user: kept.get(),
  /** ends with the login, so that the next member asks for their own */
  asking: undefined as Promise<CommunityUser> | undefined,
}))

/** The member's own record: as known from last time until `fetch()` has a newer one. Who isn't known reads. */
export function useCommunityUser() {
  const state = held()
  const fetchAnew = async () => {
    const user = await ask<CommunityUser>('mainPart/getUser')
    if (!user) throw new Failure({ message: '请求出错了，请稍候再试' })
    kept.set((state.user = toUser(user)))
    return state.user
  }
  return {
    get user() { return state.user },
    get userType() { return state.user?.userType ?? 3 },
    /** Several pieces of a screen want it at once: that is one question. */
    fetch: () => (state.asking ??= loaded(fetchAnew).finally(() => (state.asking = undefined))),
  }
}

export interface Author {
  isOfficial: boolean
  id: Id
  name: string
  face: string
  title: string
}

export const authorOf = (made: Made): Author =>
  made.foundType === 1
    ? { isOfficial: false, id: made.foundPeopleId, name: made.foundPeopleNickname, face: made.foundPeopleIcon, title: made.whiteListTitleName }
    : { isOfficial: true, id: made.vestId, name: made.vestName, face: made.vestHeadimgUrl, title: '' }

/** A member as their own screens show them. */
export const selfOf = (user: CommunityUser): Author =>
  user.userType === 1
    ? { isOfficial: true, id: user.vestId, name: user.vestName, face: user.vestHeadimgUrl, title: '' }
    : { isOfficial: false, id: user.peopleId, name: user.peopleNickname, face: user.peopleIcon, title: user.userType === 2 ? user.whiteListTitleName : '' }

/** Where a member keeps what is theirs. */
export const ownScreen = (userType: number): NamedScreen =>
  ({ name: { 1: 'waistcoatMaterial', 2: 'myMaterialLibrary' }[userType] ?? 'myCollection' })

/** What a tap on an author opens: their page, or the own materials. */
export function authorScreen(made: Made, viewer: CommunityUser | undefined): NamedScreen {
  const author = authorOf(made)
  const self = viewer && viewer.userType !== 3 && selfOf(viewer)
  if (self && self.isOfficial === author.isOfficial && sameId(self.id, author.id)) return ownScreen(viewer.userType)
  return {
    name: 'userMateralDetail',
    query: { id: author.id, type: made.foundType, name: author.name, url: author.face, whiteListTitleName: made.whiteListTitleName },
  }
}
