import { expect, test } from 'vitest'
import { afterBack, afterLogin, afterRefusal, type Landing } from './landing'

const from = { position: 3, start: 0, member: '7' }

test.each<[string, Landing, Landing]>([
  ['the member who was sent to the login goes on there', afterLogin({ at: 4, from, mine: '7' }), 1],
  ['so does whoever was nobody by then', afterLogin({ at: 4, from: { ...from, member: '' }, mine: '7' }), 1],
  ['what was filled in comes first, however far behind', afterLogin({ at: 6, filledIn: 1, from, mine: '7' }), 5],
  ['somebody else begins at home', afterLogin({ at: 4, from, mine: '8' }), 'homePage'],
  ['who came by themselves does, too', afterLogin({ at: 1, mine: '7' }), 'homePage'],
  ['a login that took the place of its screen leads there by loading it anew', afterLogin({ at: 3, from, mine: '7' }), 0],

  ['back is where one came from', afterBack({ at: 2, steps: 1, isFirst: false }), 1],
  ['before the app\'s first screen lies its home', afterBack({ at: 0, steps: 1, isFirst: true }), 'homePage'],
  ['also where somebody else\'s pages lie behind it', afterBack({ at: 5, steps: 1, isFirst: true }), 'homePage'],
  ['and where less lies behind than is passed over', afterBack({ at: 1, steps: 2, isFirst: false }), 'homePage'],

  ['who may not do it signs in', afterRefusal({ hasTurnedBack: false, isMemberAwaited: false }), 'login'],
  ['who has turned back from there leaves the screen', afterRefusal({ hasTurnedBack: true, isMemberAwaited: false }), 1],
  ['and finds home, where a member\'s screens wait', afterRefusal({ hasTurnedBack: true, isMemberAwaited: true }), 'homePage'],
])('%s', (_case, landing, expected) => expect(landing).toBe(expected))
