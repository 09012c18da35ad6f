import { room, type World } from '.'
import { Refusal } from '../server/answer'
import { dayFrom, stamp } from './calendar'
import { freightTo, goods, serviceScope } from './goods'
import { draft } from './orders/draft'
import type { Order } from './orders/order'
import { orders } from './orders/store'
import { root } from './people'
import { regions } from './regions'

interface PickupCard {
  cardNo: string
  cardCode: string
  goodsId: number
  /** what it was exchanged for */
  order?: Order
}

interface Receiver {
  receiverName: string
  receiverPhone: string
  address: string
}

/** Cards that stand for one goods each; whoever has one needs no account. */
export const pickups = room((world) => {
  const cards: PickupCard[] = [
    { cardNo: 'VM250618', cardCode: 'TH6K8Q', goodsId: 1501 },
    { cardNo: 'VM250619', cardCode: 'TH6K9Q', goodsId: 1402 },
  ]
  function exchange(card: PickupCard, receiver: Receiver, at = world.now()) {
    const place = regions(world).locate(receiver.address)
    const time = stamp(at)
    const order = orders(world).add(draft(world, goods(world).get(card.goodsId), { ...receiver, goodsPieces: 1 }, place, root, at))
    order.stage = 'paid'
    order.payment = { peopleId: root, time, outTradeNo: '', way: 'nothing', amount: 0, discount: 0, couponAmount: 0, couponName: '', stars: 0 }
    card.order = order
  }
  // a company has sent its gifts to one phone
  for (let i = 0; i < 13; i++) {
    const card: PickupCard = { cardNo: `GF2506${10 + i}`, cardCode: `GIFT${10 + i}`, goodsId: i === 10 ? 1011 : i % 2 ? 1501 : 1402 }
    cards.push(card)
    exchange(card, { receiverName: '孙丽萍', receiverPhone: '13700002222', address: '上海市浦东新区世纪大道88号' }, dayFrom(world, i < 2 ? -1 : -3, `1${i % 10}:05`))
  }

  const captchas = new Map<string, string>()
  return {
    cards,
    exchange,
    // nobody types them in capitals
    find: (cardNo: string, cardCode: string) => cards.find((one) => one.cardNo === cardNo.toUpperCase() && one.cardCode === cardCode.toUpperCase()),
    newCaptcha() {
      const key = `captcha-${captchas.size + 1}`
      const text = String(1000 + ((captchas.size + 1) * 3571) % 9000)
      captchas.set(key, text)
      return { key, text }
    },
    /** each counts once */
    solve(key: string, answer: string) {
      const right = captchas.get(key) === answer
      captchas.set(key, '')
      if (!right) throw new Refusal('E001', '验证码不正确')
    },
  }
})

/** The card, as long as it can be exchanged. */
export function openCard(world: World, cardNo: string, cardCode: string): PickupCard {
  const card = pickups(world).find(cardNo, cardCode)
  if (!card) throw new Refusal('E001', '提货卡号或提货码有误，请重新输入')
  if (card.order) throw new Refusal('E002', '该提货卡已使用')
  return card
}

export function cardGoods(world: World, card: PickupCard) {
  const { goodsImageUrl, retailPrice, goodsName, goodsIntroduce, freight } = goods(world).get(card.goodsId)
  const { notSendAreaDetails, notSendRemarks } = serviceScope(world, freight)
  const regions = Object.entries(notSendAreaDetails).flatMap(([province, cities]) => (cities ? Object.values(cities) : province))
  const unreachableRegion = `${regions.join('、')}。${notSendRemarks}`
  return { goodsImageUrl, retailPrice, goodsName, goodsIntroduce, unreachableRegion }
}

export function exchangeCard(world: World, card: PickupCard, receiver: Receiver) {
  const place = regions(world).locate(receiver.address)
  if (!receiver.receiverName || !/^\d{11}$/.test(receiver.receiverPhone) || !place.city || !place.detail) throw new Refusal('E001', '收货信息不完整')
  if (freightTo(world, goods(world).get(card.goodsId).freight, place) === undefined) throw new Refusal('E003', '该地区暂不发货')
  pickups(world).exchange(card, receiver)
}

/** Found by the receiver's phone, or by the code of one card; the newest first. */
export const findPickups = (world: World, keyword: string) =>
  pickups(world).cards
    .filter(({ order, cardCode }) => order && [order.receiverPhone, cardCode].includes(keyword.toUpperCase()))
    .map(({ order }) => orders(world).get(root, order!.orderNo))
    .sort((a, b) => b.commitTime.localeCompare(a.commitTime))
    .map((order) => ({
      goodsImgUrl: order.goodsImageUrl, goodsName: order.goodsName, createDate: order.commitTime.slice(0, 10), sendStatus: order.stage === 'shipped' ? 1 : 0,
      receiverName: order.receiverName, receiverPhone: order.receiverPhone, address: order.address,
      ...(order.parcels[0] ?? { trackingNo: '', expressCompanyName: '', businessCode: '' }),
    }))
