import { room } from '.'

interface Login {
  peopleId: number
  token: string
  refreshToken: string
}

/** Who is signed in where, and the codes sent by SMS. */
export const logins = room(() => {
  const open = new Map<string, Login>()
  let count = 0
  return {
    all: () => [...open.values()],
    count: () => count,
    /** whoever is signed in in another world stays so in this one, if they exist here */
    takeOver(others: { all: () => Login[]; count: () => number }, exists: (peopleId: number) => boolean) {
      for (const one of others.all()) if (exists(one.peopleId)) open.set(one.token, one)
      count = others.count()
    },
    begin(peopleId: number): Login {
      const n = ++count
      const login = { peopleId, token: `token-${peopleId}-${n}`, refreshToken: `refresh-${peopleId}-${n}` }
      open.set(login.token, login)
      return login
    },
    end: (token: string) => void open.delete(token),
    find: (token?: string) => (token ? open.get(token)?.peopleId : undefined),
    /** All tokens are refused from now on; refresh tokens still give new ones. */
    expire(withRefresh = false) {
      for (const login of open.values()) {
        login.token = `expired-${login.token}`
        if (withRefresh) login.refreshToken = ''
      }
      const all = [...open.values()]
      open.clear()
      all.forEach((login) => open.set(login.token, login))
    },
    renew(refreshToken: string): string | undefined {
      const login = [...open.values()].find((one) => one.refreshToken && one.refreshToken === refreshToken)
      if (!login) return undefined
      open.delete(login.token)
      login.token = `token-${login.peopleId}-${++count}`
      open.set(login.token, login)
      return login.token
    },
  }
})
