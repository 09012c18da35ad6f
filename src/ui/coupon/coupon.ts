/** Servers send codes as numbers here and as text there; an absent one is no code. */
type Code = number | string | null
type Text = string | null

/** What a card shows of a coupon, named as in the coupon's record. */
export interface Coupon {
  couponName?: Text
  /** 2 without threshold */
  couponType?: Code
  /** yuan taken off */
  discountAmount?: Code
  /** yuan that must be spent */
  minPurchase?: Code
  /** 1 all goods, 2 named categories, 3 named goods */
  useScope?: Code
  /** sum of the places where it may be used: 1 mini program, 2 official account, 4 app */
  usedPlatform?: Code
  /** of a coupon that the member holds: -1 not valid yet, 1 usable, 2 used, 3 no longer valid */
  usageStatus?: Code
  /** with usageStatus 3: 1 expired, 2 not taken in time, 3 and 4 void */
  invalidReason?: Code
  /** of a coupon on offer: -1 shown with its dates only, 0 waiting, 1 can be taken, 2 taken */
  collectStatus?: Code
  validStart?: Text
  validEnd?: Text
  collectStartTime?: Text
  collectEndTime?: Text
  usageTime?: Text
}

export const codeOf = (value?: Code) => (value === null || value === undefined || value === '' ? undefined : Number(value))

const isOneOf = (value: Code | undefined, ...codes: number[]) => codes.includes(codeOf(value) ?? NaN)

export function lookOf({ usageStatus, collectStatus }: Coupon): 'live' | 'used' | 'expired' {
  if (codeOf(usageStatus) === 2) return 'used'
  // one that is over was taken once, too
  return codeOf(usageStatus) !== 3 && (isOneOf(usageStatus, -1, 1) || isOneOf(collectStatus, -1, 0, 1, 2)) ? 'live' : 'expired'
}

/** Number of the ticket's picture; none for a coupon without any state. */
export function backOf(coupon: Coupon): 1 | 2 | 3 | undefined {
  if (codeOf(coupon.usageStatus) === 3) return 3
  if (codeOf(coupon.usageStatus) === 2) return 2
  return lookOf(coupon) === 'live' ? 1 : undefined
}

export function scopeOf({ useScope }: Coupon) {
  return { 1: '全场通用', 2: '限指定类目可用' }[codeOf(useScope) ?? 0] ?? '限指定商品可用'
}

export function datesOf(coupon: Coupon): string[] {
  const { validStart, validEnd, collectStartTime, collectEndTime, usageTime } = coupon
  const usage = codeOf(coupon.usageStatus)
  const collect = codeOf(coupon.collectStatus)
  /** and nothing else is to be said of it: its dates are named once */
  const isTaken = collect === 2 && !isOneOf(usage, -1, 2, 3)
  const reason = usage === 3 ? codeOf(coupon.invalidReason) : undefined
  const lines: [shown: unknown, line: string][] = [
    [(usage === 1 || isTaken) && validEnd, `${validEnd}到期`],
    [usage === -1, `${validStart}至${validEnd}到期`],
    [collect === -1 || collect === 1, `${collectStartTime}至${collectEndTime}领取`],
    [(usage === 2 || isTaken) && usageTime, `${usageTime}使用`],
    [reason === 1, `${validEnd}到期`],
    [reason === 2, `${collectStartTime}至${collectEndTime}领取`],
    [reason === 3 || reason === 4, `${validEnd}失效`],
  ]
  return lines.flatMap(([shown, line]) => (shown ? [line] : []))
}

const platforms = ['小程序、公众号、app', '小程序', '公众号', '小程序、公众号', 'app', '小程序、app', '公众号、app']

/** Where the coupon may be used; "" where nothing needs saying. */
export function noteOf(coupon: Coupon, { showUse = false, showActivity = false } = {}): string {
  const platform = codeOf(coupon.usedPlatform)
  const forAllGoods = codeOf(coupon.useScope) === 1
  const limited = platform !== undefined && platform <= 6
  const wanted = showActivity || (showUse && isOneOf(coupon.usageStatus, -1, 0, 1, 2, 3))
  if (!forAllGoods && !(limited && wanted)) return ''

  const places = limited ? `活动说明：仅${platforms[platform] ?? platforms[0]}可用` : ''
  if (!forAllGoods) return places
  const intro = limited ? '；' : platform === undefined ? '' : '活动说明：'
  return `${places}${intro}Velmo国际、公益图书类目不支持`
}
