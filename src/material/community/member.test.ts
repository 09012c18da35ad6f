import { expect, test } from 'vitest'
import { authorScreen, type CommunityUser } from './member'

const byMember = { foundType: 1, foundPeopleId: '7', vestId: '' }
const byOfficial = { foundType: 0, foundPeopleId: '', vestId: 7 }
const names = { foundPeopleNickname: '林记', foundPeopleIcon: 'a.png', vestName: '选品官', vestHeadimgUrl: 'b.png', whiteListTitleName: '' }

test.each([
  ['a publisher on their own', 2, byMember, 'myMaterialLibrary'],
  ['a publisher on an official account that has the same number', 2, byOfficial, 'userMateralDetail'],
  ['an official account on its own', 1, byOfficial, 'waistcoatMaterial'],
  ['a reader on their own', 3, byMember, 'userMateralDetail'],
  ['somebody unknown', undefined, byMember, 'userMateralDetail'],
])('a tap on the author: %s', (_case, userType, made, name) => {
  const viewer = userType && ({ userType, peopleId: 7, vestId: userType === 1 ? '7' : '' } as CommunityUser)
  expect(authorScreen({ ...names, ...made }, viewer || undefined)).toMatchObject({ name })
})
