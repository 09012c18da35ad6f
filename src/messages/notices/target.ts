import type { Notice } from '../api'

/** What a notice points to. */
export type Target =
  | { screen: string }
  | { page: string }
  | { miniProgram: string }
  | { pictures: string }

const address = /(?:https?|ftp|file):\/\/[-A-Za-z0-9+&@#/%?=~_|!:,.;]*[-A-Za-z0-9+&@#/%=~_|]/

/** The first web address in markup, without the punctuation that ends a sentence. Markup writes "&" as "&amp;"; its other signs end an address. */
const getStrUrl = (markup: string) => address.exec(markup.replace(/&#?\w+;/g, (sign) => (sign === '&amp;' ? '&' : ' ')))?.[0]

/** A notice without a target of its own leads to the first address in its text; nothing where there is none. */
export function targetOf({ linkUrlType, linkUrl, summary }: Pick<Notice, 'linkUrlType' | 'linkUrl' | 'summary'>): Target | undefined {
  if (linkUrlType === 1) return linkUrl ? { screen: linkUrl.replace(/^\/*/, '/') } : undefined
  if (linkUrlType === 3) return linkUrl ? { miniProgram: linkUrl } : undefined
  if (linkUrlType === 4) return linkUrl ? { pictures: linkUrl } : undefined
  const page = linkUrlType === 2 ? linkUrl : getStrUrl(summary)
  return page ? { page } : undefined
}
