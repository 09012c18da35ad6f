import type { Ranked } from '../api'

/** Of the members on screen those whose ID or name has the words in it; without words, all there are. */
export const searched = (shown: Ranked[], all: Ranked[], words: string) =>
  words ? shown.filter(({ xCode, xValue }) => xCode.includes(words) || xValue.includes(words)) : all
