/** A text in pieces, those that match the word marked. The word counts as it is written; with `anyCase` large and small letters are one. */
export function highlight(text: string, word: string, anyCase = false): { text: string; found: boolean }[] {
  const [where, what] = anyCase ? [text.toLowerCase(), word.toLowerCase()] : [text, word]
  const pieces: { text: string; found: boolean }[] = []
  let from = 0
  for (let at = what ? where.indexOf(what) : -1; at >= 0; at = where.indexOf(what, from)) {
    if (at > from) pieces.push({ text: text.slice(from, at), found: false })
    from = at + word.length
    pieces.push({ text: text.slice(at, from), found: true })
  }
  return from < text.length ? [...pieces, { text: text.slice(from), found: false }] : pieces
}
