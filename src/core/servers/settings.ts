/** Who runs the platform, as agreements and receipts name it. */
interface Operator {
  company: string
  /** the company's name until `renamedOn`, a date in words */
  formerName: string
  renamedOn: string
  /** unified social credit code */
  creditCode: string
  /** the court at the company's seat */
  court: string
  email: string
  /** the messenger's official account, by name and id */
  officialAccount: string
  officialAccountId: string
  webSite: string
  /** who holds the members' wallets, and the title of its agreement about them */
  paymentInstitution: string
  paymentAddress: string
  paymentPhone: string
  paymentAgreement: string
}

/** What differs between installations. `settings.js` beside `index.html` sets it before the app starts. */
export interface Settings {
  /** servers, each address ending with "/" */
  mainServer: string
  contentServer: string
  manageServer: string
  shortLinkServer: string
  /** where the object store takes uploads */
  uploadAddress: string
  /** the text that opens upload tokens */
  uploadPassPhrase: string
  /** image server; a picture's address is this base plus its path */
  urlPrefix: string
  /** files uploaded from web file inputs */
  urlUpload: string
  /** second image base, of the goods detail page */
  testUrlPrefix: string
  /** the platform's own web sites; the first is the base of shared links */
  sites: string[]
  /** the messenger's mini program */
  miniProgramId: string
  /** script of the messenger's page interface, for its own browser; "" for none */
  messengerScript: string
  /** where the messenger asks whether the app may know who somebody is, and as what the app asks; "" for none */
  messengerAuthorisation: string
  messengerAppId: string
  /** script of the outside customer-service chat; "" for none */
  chatScript: string
  /** the outside account that a member binds to be paid through Alipay */
  alipayAppId: string
  /** the payment institution's cashier in Alipay */
  alipayCashierId: string
  /** script of the web analytics service; "" for none */
  analyticsTag: string
  operator: Operator
  /** the operator's telephone for questions and complaints */
  servicePhone: string
  /** web page of the platform's journal */
  journalAddress: string
  /** the member whose lookup link finds every buyer's orders; the root account shares it in place of its own */
  platformLookupId: string
  /** where the warehouses' live pages stand, without "/" at the end */
  warehouseLiveBase: string
  /** document that explains promotion in the street; "" for none */
  promotionGuide: string
  /** the outside map service, with its key; "" for none */
  mapService: string
  mapKey: string
  /** two lines at the foot of the profile: who runs the app, and its licence */
  profileFooter: string[]
}

const required: Record<Exclude<keyof Settings, 'operator'> | `operator.${keyof Operator}`, 'text' | 'list' | 'may be empty'> = {
  mainServer: 'text',
  contentServer: 'text',
  manageServer: 'text',
  shortLinkServer: 'text',
  uploadAddress: 'text',
  uploadPassPhrase: 'text',
  urlPrefix: 'text',
  urlUpload: 'text',
  testUrlPrefix: 'text',
  sites: 'list',
  miniProgramId: 'text',
  messengerScript: 'may be empty',
  messengerAuthorisation: 'may be empty',
  messengerAppId: 'may be empty',
  chatScript: 'may be empty',
  alipayAppId: 'may be empty',
  alipayCashierId: 'may be empty',
  analyticsTag: 'may be empty',
  'operator.company': 'text',
  'operator.formerName': 'text',
  'operator.renamedOn': 'text',
  'operator.creditCode': 'text',
  'operator.court': 'text',
  'operator.email': 'text',
  'operator.officialAccount': 'text',
  'operator.officialAccountId': 'text',
  'operator.webSite': 'text',
  'operator.paymentInstitution': 'text',
  'operator.paymentAddress': 'text',
  'operator.paymentPhone': 'text',
  'operator.paymentAgreement': 'text',
  servicePhone: 'text',
  journalAddress: 'text',
  platformLookupId: 'text',
  warehouseLiveBase: 'text',
  promotionGuide: 'may be empty',
  mapService: 'may be empty',
  mapKey: 'may be empty',
  profileFooter: 'list',
}

declare global {
  interface Window {
    settings?: Partial<Settings>
  }
}

export const settings = (window.settings ?? {}) as Settings

/** Names of the settings that `settings.js` lacks; the app doesn't start without them. */
export function missingSettings(given: Partial<Settings> = settings): string[] {
  return Object.entries(required)
    .filter(([name, kind]) => {
      const [group, field] = name.split('.') as [keyof Settings, keyof Operator | undefined]
      const value = field ? given.operator?.[field] : given[group]
      if (kind === 'list') return !Array.isArray(value) || !value.length
      return typeof value !== 'string' || (kind === 'text' && !value)
    })
    .map(([name]) => name)
}

/** Address of a picture on the image server. */
export const imageUrl = (path?: string | null) => settings.urlPrefix + (path ?? '')
/** Records may hold the sign for "add a picture" in place of one. */
export const isPlusSign = (address: unknown) => address === imageUrl('newIcon/img_plus.png')

/** A picture's address as messengers and posters take it. Some records still hold addresses without "https". */
export function secured(address?: string | null): string {
  if (!address || address.includes('https') || address.startsWith(settings.urlPrefix)) return address ?? ''
  return address.replace('http', 'https')
}

/**
 * A picture no larger than it is shown, `width` in CSS pixels, and upright: cameras only note how they were held. Only the
 * image server can do that, and an address that already asks it for something stays as it is.
 */
export function sized(address: string | null | undefined, width: number): string {
  // many records ask for half of the original, which may be a camera's
  const plain = address?.replace(/\?imageMogr2\/thumbnail\/!\d+p$/, '')
  if (!plain?.startsWith(settings.urlPrefix) || /[?!]/.test(plain)) return address ?? ''
  // in steps, so that phones of nearly one size share what the server has made
  const pixels = Math.ceil((width * Math.min(devicePixelRatio, 2)) / 120) * 120
  return `${plain}?imageMogr2/auto-orient/thumbnail/${pixels}x`
}
