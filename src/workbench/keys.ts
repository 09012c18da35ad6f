/** Keys for texts in a row, of which some may be alike: what was pressed in one never turns into the next one's when it is taken out. */
export const keysOf = (texts: string[]) => texts.map((text, i) => `${text} ${texts.slice(0, i).filter((one) => one === text).length}`)
