const bare = (name: string) => name.replace(/\s/g, '')

/** Whether two names are the same; blanks don't count. */
export const sameName = (one: string, other: string) => bare(one) === bare(other)

/** What bears the typed words in its name. Blanks don't count, neither in what is typed nor in the names. */
export const named = <O extends { label: string }>(all: O[], typed: string) => all.filter(({ label }) => bare(label).includes(bare(typed)))
