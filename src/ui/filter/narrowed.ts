import { text } from '@/core/values/record'

/** Whether a list shows less than it does by itself; words that were searched for stand in their field. */
export const isNarrowed = <F extends object>(filter: F, plain: F) =>
  (Object.keys(plain) as (keyof F)[]).some((key) => key !== 'keyword' && text(filter[key]) !== text(plain[key]))
