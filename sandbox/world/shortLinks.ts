import { room } from '.'

/** Short links and the pages of the mini program that they open. */
export const shortLinks = room(() => {
  const links = new Map<string, string>()
  return {
    shorten(page: string) {
      const known = [...links].find(([, one]) => one === page)?.[0]
      const link = known ?? `https://v.velmora.example/${(links.size + 1).toString(36).padStart(4, '0')}`
      links.set(link, page)
      return link
    },
    pageOf: (link: string) => links.get(link),
  }
})
