/** A piece of a line: fixed words, or a value that stands out. */
export interface Piece {
  text: string
  /** how it stands out: "value" larger and coloured, "name" only coloured */
  as?: 'value' | 'name' | 'large' | 'huge'
}
export interface Line {
  pieces: Piece[]
  /** room above it */
  gap?: number
  size?: number
  bold?: boolean
}

/** line`你一共和${12}个产地产生了链接`: fixed words, with values that stand out. */
export const line = (words: TemplateStringsArray, ...values: (string | Piece)[]): Line => ({
  pieces: words
    .flatMap((text, i): Piece[] => {
      const value = values[i] ?? ''
      return [{ text }, typeof value === 'string' ? { text: value, as: 'value' } : value]
    })
    .filter(({ text }) => text),
})

export const name = (text: string): Piece => ({ text, as: 'name' })

/** The beginning of a text, without half an emoji at its end. */
export const cut = (text: string, length: number) => text.slice(0, length).replace(/[\ud800-\udbff]$/, '')
