/** A text in pieces, those that match the word marked. The word counts as it is written. */
export function highlight(text: string, word: string): { text: string; found: boolean }[] {
  if (!word) return [{ text, found: false }]
  return text.split(word).flatMap((piece, i) => [
    ...(i ? [{ text: word, found: true }] : []),
    ...(piece ? [{ text: piece, found: false }] : []),
  ])
}
