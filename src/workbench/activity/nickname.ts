/** A name beside other facts: from six characters on the first five. */
export const shortNickname = (name: string) => ([...name].length > 5 ? `${[...name].slice(0, 5).join('')}...` : name)
