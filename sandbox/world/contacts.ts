import { dice, room, type World } from '.'
import { Refusal } from '../server/answer'
import { buyers } from './buyers'
import { dayFrom, dayOf } from './calendar'
import { homeOf } from './homes'
import { groupsBy } from './orders/groups'
import { orders } from './orders/store'
import { people, type Member } from './people'
import { portrait } from './pictures'
import { regions } from './regions'
import { knownSince, salesLines, type SalesLine } from './sales'

/** What a member has on record about somebody they serve. */
export interface Contact {
  /** of the record; a shopkeeper's member id is another */
  id: number
  ownerId: number
  /** 1 customer, 2 shopkeeper */
  searchObject: 1 | 2
  /** the shopkeeper's member id; a customer is no member */
  peopleId: number | null
  /** a customer's orders carry this number, whatever the record says */
  orderPhone: string
  nickname: string
  headImageUrl: string
  weixinNo: string
  phone: string
  labels: string[]
  receiver: string
  province: string
  city: string
  area: string
  address: string
  /** marked for close attention */
  focus: boolean
  /** stands among the member's customer records, with what they noted there */
  recorded: boolean
  profile: Profile
}

/** What a customer record tells beside the name and the address. Codes are those of `recordWords`. */
export interface Profile {
  sex: '' | '1' | '2'
  birthday: string
  /** 1 to 6 */
  ageType: number | null
  occupationType: string
  educationType: string
  source: string
  family: string
  taste: string
  preferences: { categoryId: string; categoryName: string; goodsName: string }[]
  addresses: { name: string; phone: string; province: string; city: string; area: string; address: string; type: string }[]
  remarks: string
}
const noProfile: Profile = {
  sex: '', birthday: '', ageType: null, occupationType: '', educationType: '', source: '', family: '', taste: '', preferences: [], addresses: [], remarks: '',
}

/** Choice lists of customer records, as the servers' dictionary has them. */
export const recordWords = {
  ci_age_type: { 1: '18岁以下', 2: '18-24岁', 3: '25-29岁', 4: '30-39岁', 5: '40-49岁', 6: '50岁及以上' },
  ci_occupation_type: { 1: '公务员', 2: '教师', 3: '医生', 4: '企业职员', 5: '个体经营', 6: '全职妈妈', 7: '退休', 8: '其他' },
  ci_education_type: { 1: '高中及以下', 2: '大专', 3: '本科', 4: '硕士及以上' },
  cid_type: { 1: '家', 2: '公司', 3: '学校', 4: '父母家' },
} satisfies Record<string, Record<number, string>>

/** Whether a customer who ordered last at that time sleeps: not for a month, but not lost yet. */
export const sleepsSince = (world: World, last: string) => last < dayOf(dayFrom(world, -30)) && last >= dayOf(dayFrom(world, -180))

/** The codes of a region that is on record by its names. */
export function codesOf(world: World, names: { province: string; city: string; area: string }) {
  const province = regions(world).tree.find((region) => region.regionName === names.province)
  const city = province?.children.find((region) => region.regionName === names.city)
  const area = city?.children.find((region) => region.regionName === names.area)
  return { ciProvinceCode: province?.regionCode, ciCityCode: city?.regionCode, ciAreaCode: area?.regionCode }
}

/** A home as orders write it. */
export const addressLine = ({ province, city, area, address }: Pick<Contact, 'province' | 'city' | 'area' | 'address'>) =>
  [...new Set([province, city, area])].join('') + address

const tags = '爱吃桃子 回头客 送礼多 要早到 价格敏感 爱吃瓜 有孩子 常自提 公司团购'.split(' ')
const longTag = '对芒果过敏，只要硬一点的水果'

/** Customers and shopkeepers as the member above them knows them. What they bought or sold stays with the orders. */
export const contacts = room((world) => {
  const records = new Map<number, Contact>()

  function kept(id: number, draw: (id: number) => Contact) {
    const one = records.get(id) ?? draw(id)
    records.set(id, one)
    return one
  }

  /** most have a tag or two; somebody has four, somebody a long one */
  const labelsOf = (index: number, id: number) => {
    const { int } = dice(id)
    if (index === 1) return tags.slice(0, 4)
    if (index === 2) return [longTag]
    return tags.slice(int(0, 6)).slice(0, int(0, 2))
  }

  /** about half of them have told something about themselves */
  function profileOf(id: number, phone: string, address: Pick<Profile['addresses'][0], 'province' | 'city' | 'area' | 'address'>, name: string): Profile {
    const { int, pick } = dice(id + 3)
    if (int(0, 1)) return { ...noProfile, occupationType: '8' }
    const isMan = /(建国|国庆|志强|永康|文杰|晓明|伟)$/.test(name)
    const ageType = /(建国|国庆|秀英|淑珍|桂芳|玉兰|春梅)$/.test(name) ? int(5, 6) : int(3, 5)
    const occupationType = ageType === 6 ? 7 : pick(isMan ? [1, 2, 3, 4, 5] : [1, 2, 3, 4, 5, 6])
    return {
      sex: isMan ? '1' : '2', birthday: '', ageType, occupationType: String(occupationType), educationType: String(ageType === 6 ? int(1, 2) : int(2, 4)),
      source: pick(['朋友介绍', '小区群', '朋友圈']), family: ageType === 6 ? '和儿女同住' : pick(['三口之家', '有两个孩子']), taste: pick(['偏甜', '喜欢脆的', '不吃酸']),
      preferences: [{ categoryId: '11', categoryName: '当季鲜果-桃李杏', goodsName: int(0, 1) ? '水蜜桃' : '' }],
      addresses: [{ name, phone, ...address, type: '1' }], remarks: '',
    }
  }
  const added: Contact[] = []
  /** whose record the member has written, the latest first */
  let written: Contact[] = []
  const firstNoted = 900_000_001
  const unknown = (id: number, ownerId: number, nickname: string, phone: string): Contact => ({
    id, ownerId, searchObject: 1, peopleId: null, orderPhone: phone.replace(/\s/g, ''), nickname, phone, headImageUrl: '', weixinNo: '', labels: [],
    receiver: '', province: '', city: '', area: '', address: '', focus: false, recorded: true, profile: { ...noProfile },
  })

  /** whoever pays a member for the first time becomes their customer */
  function noteNewBuyers() {
    const phonesOf = new Map<number, Set<string>>()
    for (const { id, chain, payment, receiverName, receiverPhone, address, regionCode } of orders(world).all()) {
      if (!payment) continue
      const ownerId = chain[0]!
      const phones = phonesOf.get(ownerId) ?? new Set([...buyers(world).of(ownerId), ...added.filter((one) => one.ownerId === ownerId)].map((one) => ('orderPhone' in one ? one.orderPhone : one.phone)))
      phonesOf.set(ownerId, phones)
      if (phones.has(receiverPhone)) continue
      phones.add(receiverPhone)
      const { province, city, area } = regions(world).pathTo(regionCode)
      added.unshift({
        ...unknown(6e8 + id, ownerId, receiverName, receiverPhone), headImageUrl: portrait(receiverName, id), receiver: receiverName,
        province: province?.regionName ?? '', city: city?.regionName ?? '', area: area?.regionName ?? '', address: regions(world).locate(address).detail,
      })
    }
  }

  const customersOf = (ownerId: number) => [...added.filter((one) => one.ownerId === ownerId), ...buyers(world).of(ownerId).map(({ id, name, phone, address, regionCode }, i) => kept(id, () => {
    const { province, city, area } = regions(world).pathTo(regionCode)
    const home = {
      province: province?.regionName ?? '', city: city?.regionName ?? '', area: area?.regionName ?? '',
      address: regions(world).locate(address).detail,
    }
    return {
      id, ownerId, searchObject: 1, peopleId: null, orderPhone: phone, nickname: name, headImageUrl: portrait(name, id),
      weixinNo: i % 4 ? `wx_${id}` : '', phone: i % 12 === 7 ? '' : phone, labels: labelsOf(i, id), receiver: name,
      ...home, focus: i % 10 === 3, recorded: true, profile: profileOf(id, phone, home, name),
    }
  }))]
  /** what shopkeepers say about themselves; parcels go to the shop unless they say otherwise */
  function toldBy(one: Member) {
    const { province, city, area, address } = one.receiving ?? homeOf(world, one.peopleId)
    const receiver = one.receiving?.receiver ?? one.identity?.realName ?? one.nickName
    return { nickname: one.nickName, headImageUrl: one.headImageUrl, weixinNo: one.weixinNo, phone: one.phone, receiver, province, city, area, address }
  }
  const lastTold = new Map<number, ReturnType<typeof toldBy>>()
  const asContacts = (ownerId: number, shopkeepers: Member[]) => shopkeepers.map((one, i) => {
    const told = toldBy(one)
    const record = kept(5e7 + one.peopleId, (id) => ({
      id, ownerId, searchObject: 2, peopleId: one.peopleId, orderPhone: '', ...told, labels: labelsOf(i, id),
      focus: i % 10 === 3, recorded: true, profile: { ...noProfile, occupationType: '5' },
    }))
    // what the owner hasn't written anew follows what the shopkeeper has changed
    const before = lastTold.get(record.id)
    if (before) for (const [key, value] of Object.entries(told)) if (record[key as keyof typeof told] === before[key as keyof typeof told]) record[key as keyof typeof told] = value
    lastTold.set(record.id, told)
    return record
  })

  const shopkeepersOf = (ownerId: number) => asContacts(ownerId, people(world).below(ownerId).filter((one) => one.level === 3 && !one.subId))
  /** no shopkeepers of the member, but what they sell counts for the team: distributors and helpers below */
  const othersOf = (ownerId: number) => asContacts(ownerId, people(world).below(ownerId).filter((one) => one.level !== 3 || one.subId))

  const of = (ownerId: number, searchObject: 1 | 2) => (searchObject === 1 ? customersOf : shopkeepersOf)(ownerId)
  /** whose customers a member serves: the platform's staff look at everybody's */
  const owners = (peopleId: number) => {
    const me = people(world).get(peopleId)
    return me.level === 1 ? people(world).all().filter((one) => one.level === 2 || one.level === 3).map((one) => one.peopleId) : [peopleId]
  }
  function seenBy(peopleId: number, searchObject: 1 | 2) {
    if (searchObject === 1) noteNewBuyers()
    return owners(peopleId).flatMap((id) => of(id, searchObject))
  }

  /** What the member and their shopkeepers sold on these days, also those who pay the platform themselves; all that is known unless told. */
  function sales(peopleId: number, from = knownSince(world), to = dayOf(world.now())) {
    return salesLines(world, { from, to, peopleId, withTeam: true }).filter((one) => !one.refunded)
  }

  /** Of these, what the customers whom the member serves themselves bought: far less to look through than the whole team's. */
  function ownSales(peopleId: number, from = knownSince(world)) {
    return salesLines(world, { from, to: dayOf(world.now()), peopleId, sellers: new Set(owners(peopleId)) }).filter((one) => !one.refunded)
  }

  /** What each of them bought, or sold to their own customers. */
  function linesOf(lines: SalesLine[]) {
    const bySeller = groupsBy(lines, (one) => one.chain[0]!)
    const buyersOf = new Map<number, Map<string, SalesLine[]>>()
    function boughtBy({ ownerId, orderPhone }: Contact) {
      const byBuyer = buyersOf.get(ownerId) ?? groupsBy(bySeller.get(ownerId) ?? [], (one) => one.buyerPhone)
      buyersOf.set(ownerId, byBuyer)
      return byBuyer.get(orderPhone)
    }
    return (one: Contact) => (one.peopleId ? bySeller.get(one.peopleId) : boughtBy(one)) ?? []
  }

  return {
    sales,
    ownSales,
    linesOf,
    owners,
    seenBy,
    othersOf,
    /** those who have bought something of what the member sold */
    customersOf: (peopleId: number, boughtBy = linesOf(ownSales(peopleId))) => seenBy(peopleId, 1).filter((one) => boughtBy(one).length),
    /** refuses a record that isn't the member's */
    get(peopleId: number, id: unknown) {
      const found = [...seenBy(peopleId, 1), ...seenBy(peopleId, 2), ...othersOf(peopleId)].find((one) => one.id === Number(id))
      if (!found) throw new Refusal('E001', '用户不存在')
      return found
    },
    /** somebody whom the member has noted down, and who may never have bought anything */
    add(ownerId: number, given: Pick<Contact, 'nickname' | 'phone'>) {
      const one = unknown(firstNoted + added.length, ownerId, given.nickname, given.phone)
      added.unshift(one)
      return one
    },
    /** The member has written down who somebody is and where they live. */
    write(one: Contact, told: object) {
      Object.assign(one, told)
      written = [one, ...written.filter((other) => other !== one)]
    },
    /** those records of a member, the latest first */
    writtenBy: (ownerId: number) => written.filter((one) => one.ownerId === ownerId && one.recorded),
    isNotedDown: ({ id }: Contact) => id >= firstNoted,
    /** the record that a shopkeeper's distributor has of them */
    ofMember: (peopleId: number) => of(people(world).get(peopleId).parentId, 2).find((one) => one.peopleId === peopleId),
  }
})
