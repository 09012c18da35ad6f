/*
 * Serves a member's customer records by joining stored contacts with the sales lines that belong
 * to them. Each request gathers the lines once and gets back a lookup from contact to lines;
 * filtering, sorting and the rows all share that lookup. The list and the single record go through
 * the same row builder, so they have the same shape. Statement answers start from one customer's
 * lines within a period and narrow them by status, goods and keyword. Saving and deleting change
 * the contact held in the world, so later reads show it.
 */
import type { CustomerRecord, Note } from '../../src/workbench/records/api'
import type { Month } from '../../src/workbench/records/expenses'
import type { Options, RecordPage } from '../../src/workbench/records/list/api'
import type { StatementLine } from '../../src/workbench/records/statement/api'
import type { CatalogueLabel } from '../../src/workbench/records/form/api'
import type { Sent } from '../../src/core/values/record'
import { dayFrom, dayOf } from '../world/calendar'
import { codesOf, contacts, recordWords, type Contact } from '../world/contacts'
import { firstLevels, goods } from '../world/goods'
import { sum } from '../world/money'
import { groupsBy, piecesBy, piecesOf } from '../world/orders/groups'
import { people } from '../world/people'
import { roleOf } from '../world/orders/order'
import { orders } from '../world/orders/store'
import { amountsOf, knownSince, salesLines, type SalesLine } from '../world/sales'
import { page, Refusal, type Answers, type Ask } from './answer'

/**
 * Pairs of text colour and background, dealt out in turn: with five pairs, the sixth label takes
 * the first pair again.
 */
const colors = [['#e62129', '#fce8e9'], ['#8a5200', '#fff6e0'], ['#00873b', '#e3f4ea'], ['#1677c8', '#e5f1fb'], ['#6a4a8c', '#f1eafd']] as const
const usualLabels = ['爱吃桃子', '回头客', '送礼多', '要早到', '价格敏感', '爱吃瓜', '有孩子', '常自提', '公司团购']

/** A customer is on record since their first order, unless the member has noted them down before. */
function recorded({ world, peopleId }: Ask, linesOf: (one: Contact) => SalesLine[]) {
  // Refunded lines count here, so somebody whose one order was refunded still appears. The closing
  // test on recorded is what hides a deleted customer, since deletion merely clears that flag.
  const { seenBy, isNotedDown } = contacts(world)
  return [...seenBy(peopleId, 1).filter((one) => isNotedDown(one) || linesOf(one).length), ...seenBy(peopleId, 2)].filter((one) => one.recorded)
}

/** All tags that the member has ever used, each with its colour. */
const catalogue = (ask: Ask) =>
  [...new Set([...usualLabels, ...([1, 2] as const).flatMap((kind) => contacts(ask.world).seenBy(ask.peopleId, kind)).flatMap((one) => one.labels)])].map((labelName, i) => {
    // Ids follow the position in the list: the nine usual labels take 700 to 708, and a member's
    // own start at 709. Reordering the usual labels would therefore change which label an id in a
    // filter means.
    const [labelColor, labelOpacity] = colors[i % colors.length]!
    return { id: 700 + i, labelName, labelColor, labelOpacity, updateDate: '2025-01-06 10:00:00' }
  })

/**
 * An empty code, 0 and null all give null, as does a code that the word list lacks.
 */
const wordOf = (words: Record<string, string>, code: string | number | null) => (code ? words[String(code)] ?? null : null)

/** What they bought, or what a shopkeeper's customers did. Refunds are told apart by the statement. */
function linesFor(ask: Ask, from?: string, to?: string) {
  // The result is a function from a contact to its lines, so callers should make it once and reuse
  // it for all contacts instead of gathering sales again for each.
  const { world, peopleId } = ask
  const today = world.now()
  const all = salesLines(world, { from: from ?? knownSince(world), to: to ?? dayOf(today), peopleId, withTeam: true })
  return contacts(world).linesOf(all)
}

/**
 * Needs labels from the catalogue of the same member, because each label of the contact is looked
 * up there by name and taken to exist.
 */
function rowOf(ask: Ask, labels: ReturnType<typeof catalogue>, linesOf: (one: Contact) => SalesLine[], one: Contact): Sent<CustomerRecord> {
  const { profile } = one
  // Refunded lines are left out before the first and last order times are read, so both are
  // missing for a customer with nothing but refunds.
  const lines = linesOf(one).filter(({ refunded }) => !refunded)
  // Pieces and visit rate cover the last 30 days, whereas the order times cover all known lines.
  // Dates compare as text because they run from year down to second.
  const lately = lines.filter((line) => line.commitTime >= dayOf(dayFrom(ask.world, -30)))
  // The visit rate is the share of these shipped orders that were visited: 1 of 3 gives 33. With
  // none shipped it is 0, which avoids a division by zero.
  const sent = lately.flatMap(({ orderNo }) => orders(ask.world).find(orderNo) ?? []).filter(({ stage }) => stage === 'shipped')
  // A real name equal to the nickname goes out as null, because saving without a real name stores
  // the nickname as receiver. The birthday gains a midnight time here, and saving cuts it back to
  // ten characters.
  return {
    id: one.id, ciType: one.peopleId ? 1 : 2, specialId: one.peopleId, ciIcon: one.headImageUrl, ciNickname: one.nickname,
    ciRealName: one.receiver === one.nickname ? null : one.receiver, ciSex: profile.sex, ciWeixinNo: one.weixinNo, ciPhone: one.phone,
    ciProvince: one.province, ciCity: one.city, ciArea: one.area, ...codesOf(ask.world, one), ciAddress: one.address,
    ciBirthday: profile.birthday && `${profile.birthday} 00:00:00`, ciAgeType: profile.ageType, ciAgeRegion: wordOf(recordWords.ci_age_type, profile.ageType),
    ciOccupationType: profile.occupationType, ciOccupation: wordOf(recordWords.ci_occupation_type, profile.occupationType),
    ciEducationType: profile.educationType, ciEducation: wordOf(recordWords.ci_education_type, profile.educationType),
    ciSource: profile.source, ciFamily: profile.family, ciTextureHobby: profile.taste, goodsList: profile.preferences, remarks: profile.remarks,
    addressList: profile.addresses.map(({ name, phone, province, city, area, address, type }) => {
      // Saved addresses hold region names without codes, so the codes are looked up again for each
      // address.
      const { ciProvinceCode, ciCityCode, ciAreaCode } = codesOf(ask.world, { province, city, area })
      return {
        cidName: name, cidPhone: phone, cidProvince: province, cidCity: city, cidArea: area, cidAddress: address, cidType: type,
        cidTypeName: wordOf(recordWords.cid_type, type), cidProvinceCode: ciProvinceCode, cidCityCode: ciCityCode, cidAreaCode: ciAreaCode, provinces: null,
      }
    }),
    labels: one.labels.map((name, i) => {
      // The catalogue id moves to labelId, and the label gets an id of its own within the row: the
      // third label of customer 12 becomes 122.
      const { id: labelId, ...label } = labels.find(({ labelName }) => labelName === name)!
      return { ...label, labelId, id: one.id * 10 + i }
    }),
    firstOrderTime: lines[0]?.commitTime, lastOrderTime: lines.at(-1)?.commitTime, goodsPieces: piecesOf(lately),
    visitRate: sent.length ? Math.round((sent.filter(({ visited }) => visited).length / sent.length) * 100) : 0,
  }
}

/** `ciAgeTypes[0]=…` */
const listIn = (query: Ask['query'], name: string) => Object.keys(query).filter((key) => key.startsWith(`${name}[`)).map((key) => query[key]!)

/**
 * Applies the list's filters and order, and returns the labels and line lookup along with the rows
 * so that the caller can build the page from the same data.
 */
function found(ask: Ask) {
  const { query } = ask
  const linesOf = linesFor(ask)
  const labels = catalogue(ask)
  const word = (query.keyword ?? '').trim()
  // A filter with nothing chosen lets everybody through. Values are compared as text, since the
  // query carries text while an age type is a number or null.
  const among = (name: string, value: unknown) => !listIn(query, name).length || listIn(query, name).includes(String(value))
  // First and last orders are taken from the ends of this list, which relies on lines coming
  // oldest first.
  const kept = (one: Contact) => linesOf(one).filter(({ refunded }) => !refunded)
  const last = (one: Contact) => kept(one).at(-1)?.commitTime ?? ''
  const first = (one: Contact) => kept(one)[0]?.commitTime ?? ''
  // Sorting by first order wins if both are asked for; with neither, the last order decides,
  // newest first.
  const [key, way] = query.firstOrder ? [first, query.firstOrder] : [last, query.lastOrder]
  const up = way === '1' ? 1 : -1
  // Customers without a kept order have '' as their time. That fails any dateFrom by itself, but
  // would pass dateTo, hence the extra test there. Cutting the time to 16 characters drops the
  // seconds, so an order at 09:41:33 still falls within an end of 09:41. Equal times fall back to
  // the id, which keeps pages steady.
  const rows = recorded(ask, linesOf)
    .filter((one) =>
      [one.nickname, one.receiver, one.phone, String(one.peopleId ?? '')].some((text) => text.includes(word)) &&
      (!query.ciTypes || query.ciTypes === (one.peopleId ? '1' : '2')) &&
      (!query.ciProvince || one.province === query.ciProvince) && (!query.ciCity || one.city === query.ciCity) && (!query.ciArea || one.area === query.ciArea) &&
      among('ciAgeTypes', one.profile.ageType) && among('ciOccupationTypes', one.profile.occupationType) && among('ciEducationTypes', one.profile.educationType) &&
      (!listIn(query, 'consumerInfoLabelIds').length || labels.some(({ id, labelName }) => listIn(query, 'consumerInfoLabelIds').includes(String(id)) && one.labels.includes(labelName))) &&
      (!listIn(query, 'consumerInfoGoodsIds').length || one.profile.preferences.some(({ categoryId }) => listIn(query, 'consumerInfoGoodsIds').includes(categoryId))) &&
      (!query.dateFrom || last(one) >= query.dateFrom) && (!query.dateTo || (last(one) !== '' && last(one).slice(0, 16) <= query.dateTo)))
    .sort((a, b) => (key(a) === key(b) ? a.id - b.id : key(a) < key(b) ? -up : up))
  return { rows, labels, linesOf }
}

/**
 * A deleted customer is still held as a contact, so the flag has to be tested here; reading,
 * saving, deleting and statements all refuse through this check.
 */
const one = ({ world, peopleId }: Ask, id: unknown) => {
  const contact = contacts(world).get(peopleId, id)
  if (!contact.recorded) throw new Refusal('E001', '顾客不存在')
  return contact
}

/** Days of a period that may be given in months; half a year where nothing is said. */
function daysOf({ world, query }: Ask) {
  // On 18 June 2025 the default start is 2024-12-01, as Date carries a negative month into the
  // year before. An end of '2025-04' becomes '2025-04-31', while a full day such as '2025-04-18'
  // is cut back to itself.
  const today = world.now()
  return {
    from: query.dateFrom || dayOf(new Date(today.getFullYear(), today.getMonth() - 6, 1)),
    to: query.dateTo ? `${query.dateTo}-31`.slice(0, 10) : dayOf(today),
  }
}
/**
 * Status '1' keeps lines without a refund and '2' the refunded ones; an empty status or goods id
 * filters nothing. An unknown customer is refused before any filtering.
 */
function boughtIn(ask: Ask, { status = '', goodsId = '' } = {}) {
  const { from, to } = daysOf(ask)
  const word = ask.query.keyword ?? ''
  // A start given as a month has seven characters and needs its first day added; a full date
  // passes unchanged.
  const start = from.length === 7 ? `${from}-01` : from
  return linesFor(ask, start, to)(one(ask, ask.query.id)).filter((line) =>
    (!status || status === (line.refunded ? '2' : '1')) && (!goodsId || line.goodsId === Number(goodsId)) && (line.buyerName.includes(word) || line.buyerPhone.includes(word)))
}
/**
 * Cost and receivable depend on the role of the member who asks, so amounts for one member can't
 * be reused for another.
 */
const amountsFor = ({ world, peopleId }: Ask, line: SalesLine) => amountsOf(line, roleOf(people(world).get(peopleId)))

/**
 * Sums up the chosen lines and adds the choices for narrowing them further. Profit is receivable
 * less cost: 120 and 90 give 30.
 */
function noteOf(ask: Ask): Sent<Note> {
  const { orderStatus: status, goodsId } = ask.query
  const lines = boughtIn(ask, { status, goodsId })
  const amounts = lines.map((line) => amountsFor(ask, line))
  const cost = sum(...amounts.map((one) => one.cost))
  const receivable = sum(...amounts.map((one) => one.receivable))
  const { from, to } = daysOf(ask)
  // The status counts ignore the chosen status, and the goods list below ignores the chosen goods.
  // Otherwise picking one choice would empty the counts of the others.
  const byStatus = boughtIn(ask, { goodsId })
  return {
    dateFrom: from, dateTo: to, orderCount: lines.length, goodsPieces: piecesOf(lines), goodsAmountRetail: sum(...lines.map((line) => line.retailAmount)),
    goodsAmountCost: cost, goodsAmountReceivable: receivable, profit: sum(receivable, -cost),
    orderStatus: [['1', '未退款'], ['2', '已退款']].map(([code, orderStatusName]) => ({
      orderStatus: code, orderStatusName, goodsPieces: piecesOf(byStatus.filter((line) => line.refunded === (code === '2'))),
    })),
    orderGoods: piecesBy(boughtIn(ask, { status }), (line) => line.goodsId, (id, goodsPieces, { goodsName }) => ({ goodsId: id, goodsName, goodsPieces })),
  }
}

/**
 * A cast to this type checks nothing at run time, so save tests the fields it can't do without.
 */
type Body = Partial<Record<string, string>> & { id?: number; confirm?: boolean; goodsList?: Contact['profile']['preferences']; addressList?: Record<string, string>[]; labels?: { labelName: string }[] }

/**
 * Creates or updates a customer. All refusals come before the first write, so a rejected form
 * leaves the records as they were.
 */
function save({ world, peopleId, body }: Ask) {
  const sent = body as Body
  // Spaces are stripped for checking and comparing; the number is stored as it was typed.
  const phone = sent.ciPhone?.replace(/\s/g, '') ?? ''
  if (!sent.ciNickname || !/^1\d{10}$/.test(phone) || !sent.ciProvince || !sent.ciCity || !sent.ciOccupationType) throw new Refusal('E001', '顾客信息不完整')
  // With an id the customer must still be on record. The cast is enough because the lookup reads
  // just the world and the member.
  const known = sent.id ? one({ world, peopleId } as Ask, sent.id) : undefined
  // An unchanged number is not questioned again. A new one is compared with both kinds of contact,
  // leaving out the customer being saved.
  const taken = known?.phone !== sent.ciPhone && [1, 2].flatMap((kind) => contacts(world).seenBy(peopleId, kind as 1 | 2))
    .some((other) => other.recorded && other.id !== Number(sent.id) && other.phone.replace(/\s/g, '') === phone)
  // A shared number is allowed once the sender repeats the request with confirm set.
  if (taken && !sent.confirm) throw new Refusal('E002', '该手机号已有顾客信息，确认继续保存吗？')
  const contact = known ?? contacts(world).add(peopleId, { nickname: sent.ciNickname, phone: sent.ciPhone! })
  // Fields absent from the form are passed as empty text, null or empty lists instead of being
  // skipped, so a form has to send everything it means to keep.
  contacts(world).write(contact, {
    nickname: sent.ciNickname, receiver: sent.ciRealName || sent.ciNickname, phone: sent.ciPhone, weixinNo: sent.ciWeixinNo ?? '', headImageUrl: sent.ciIcon ?? '',
    province: sent.ciProvince, city: sent.ciCity, area: sent.ciArea ?? '', address: sent.ciAddress ?? '', labels: (sent.labels ?? []).map(({ labelName }) => labelName),
    profile: {
      sex: sent.ciSex ?? '', birthday: sent.ciBirthday?.slice(0, 10) ?? '', ageType: Number(sent.ciAgeType) || null, occupationType: sent.ciOccupationType,
      educationType: sent.ciEducationType ?? '', source: sent.ciSource ?? '', family: sent.ciFamily ?? '', taste: sent.ciTextureHobby ?? '',
      preferences: sent.goodsList ?? [], remarks: sent.remarks ?? '',
      addresses: (sent.addressList ?? []).map((place) => ({
        name: place.cidName, phone: place.cidPhone, province: place.cidProvince, city: place.cidCity, area: place.cidArea ?? '', address: place.cidAddress, type: place.cidType,
      })),
    },
  })
}

/** The customers that a member keeps on record, and what each of them bought. */
export const customerRecords: Answers = {
  'GET /api/consumer/info/list'(ask): Sent<RecordPage> {
    // The count covers all matches, but full rows are built for the requested page alone.
    const { rows, labels, linesOf } = found(ask)
    return { count: rows.length, list: page(rows, ask.query).map((one) => rowOf(ask, labels, linesOf, one)) }
  },
  'GET /api/consumer/info/getNote'(ask): Sent<Options> {
    // Regions are offered from the customers on record. Cities need a chosen province and areas
    // need a city too; until then those lists stay empty.
    const all = recorded(ask, linesFor(ask))
    const { ciProvince, ciCity } = ask.query
    const names = (regions: string[]) => [...new Set(regions.filter(Boolean))].map((regionName) => ({ regionName }))
    const choices = (words: Record<string, string>) => Object.entries(words).map(([value, label]) => ({ value, label }))
    return {
      ciTypes: choices({ 1: '掌柜', 2: '顾客' }), provinces: names(all.map((one) => one.province)),
      cities: names(all.filter((one) => one.province === ciProvince).map((one) => one.city)),
      areas: names(all.filter((one) => one.province === ciProvince && one.city === ciCity).map((one) => one.area)),
      ciAgeTypes: choices(recordWords.ci_age_type), ciOccupationTypes: choices(recordWords.ci_occupation_type), ciEducationTypes: choices(recordWords.ci_education_type),
      categorys: firstLevels(ask.world).flatMap(({ subs }) => subs).map(({ id, name }) => ({ id, categoryName: name })), labels: catalogue(ask),
    }
  },
  'GET /api/consumer/info/getLabels': (ask): Sent<CatalogueLabel>[] => catalogue(ask),
  'GET /api/consumer/info/get': (ask) => rowOf(ask, catalogue(ask), linesFor(ask), one(ask, ask.query.id)),
  'POST /api/consumer/info/delete'(ask) {
    // Entries linked to a shopkeeper's account are refused. For others the flag is cleared and the
    // contact itself stays.
    const contact = one(ask, (ask.body as Body).id)
    if (contact.peopleId) throw new Refusal('E001', '掌柜不能删除')
    contact.recorded = false
  },
  'POST /api/consumer/info/save': save,

  'GET /api/consumer/info/consumerStaticsNote': noteOf,
  'GET /api/consumer/info/consumerStatics'(ask): Sent<Month>[] {
    // Refunded lines are left out, and the first seven characters of the time, such as '2025-06',
    // name the month. Reversing puts the latest month first.
    const byMonth = groupsBy(boughtIn(ask, { status: '1' }), (line) => line.commitTime.slice(0, 7))
    return [...byMonth].reverse().map(([month, lines]) => ({
      month, goodsPieces: piecesOf(lines), times: lines.length, goodsAmount: sum(...lines.map((line) => line.retailAmount)),
    }))
  },
  'GET /api/consumer/info/consumerDetails'(ask) {
    const lines = boughtIn(ask, { status: ask.query.orderStatus, goodsId: ask.query.goodsId }).reverse()
    return {
      count: piecesOf(lines),
      list: page(lines, ask.query).map((line): Sent<StatementLine> => {
        // The price of one piece is worked back from the line's total and rounded to cents: 50 for
        // 3 pieces gives 16.67. In the status a refund outranks shipping, so a shipped and
        // refunded line reads 已退款.
        const { cost, receivable } = amountsFor(ask, line)
        return {
          orderNo: line.orderNo, commitTime: line.commitTime, orderStatus: line.refunded ? '已退款' : line.sendTime ? '已发货' : '待发货',
          goodsImageUrl: goods(ask.world).get(line.goodsId).goodsImageUrl, goodsName: line.goodsName, retailPrice: Math.round((100 * line.retailAmount) / line.goodsPieces) / 100,
          goodsAmountCost: cost, goodsAmountReceivable: receivable, goodsAmountShipping: line.freight, goodsPieces: line.goodsPieces,
          receiverName: line.buyerName, receiverPhone: line.buyerPhone,
        }
      }),
    }
  },
}
