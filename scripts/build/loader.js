// Loads the scripts: small, and also able to read them from the phone's file system. Stands in index.html behind SystemJS.
//
// Scripts call each other by lasting names, "./~OrderList", so that a release renames only what it changes. One table, which
// comes with the first of them, tells the files, and what each needs: all of that is asked for at once, not level by level.
{
  const loading = System.constructor.prototype
  const { instantiate, resolve } = loading
  const folder = new URL('./assets/', document.baseURI)

  /**
   * Whether asking again is in vain: a newer version has replaced the file, which some servers refuse, while others answer
   * with the start page; or it has arrived and can't be read; or the phone's own files lack it.
   */
  const isGone = async (url, error) => {
    if (error instanceof SyntaxError || folder.protocol === 'file:') return true
    const reply = await fetch(url, { method: 'HEAD' }).catch(() => {})
    if (!reply || reply.status === 429 || reply.status > 499) return false
    return !reply.ok || /html/.test(reply.headers.get('Content-Type'))
  }

  /** A file that got lost on its way is asked for again until it arrives. */
  loading.instantiate = function (url, ...rest) {
    const load = () => instantiate.call(this, url, ...rest).catch(async (error) => {
      if (await isGone(url, error)) throw error
      dispatchEvent(new CustomEvent('filelost', { detail: url }))
      await new Promise((again) => setTimeout(again, 1000))
      return load()
    })
    return load()
  }

  let table
  /** "OrderList abcd1234 3 17,…": name, hash, and the places of those that it needs */
  const readTable = ({ default: text }) => {
    const rows = text.split(',').map((row) => row.split(' '))
    const files = rows.map(([name, hash]) => `${name}-${hash}.js`)
    return new Map(rows.map(([name, , ...needs], i) => [name, { file: files[i], needs: needs.map((at) => rows[at][0]) }]))
  }
  const asked = new Set()
  const askFor = (all, name) => {
    for (const need of all.get(name).needs) {
      if (asked.has(need)) continue
      asked.add(need)
      document.head.append(Object.assign(document.createElement('link'), { rel: 'preload', as: 'script', href: folder + all.get(need).file }))
      askFor(all, need)
    }
  }

  loading.resolve = function (id, parent) {
    if (!id.startsWith('./~')) return resolve.call(this, id, parent)
    table ??= System.import(folder + SCRIPT_TABLE).then(readTable)
    return table.then((all) => {
      const name = id.slice(3)
      asked.add(name)
      // in the phone's shell they lie on the phone
      if (location.protocol !== 'file:') askFor(all, name)
      return folder + all.get(name).file
    })
  }
  loading.createContext = (url) => ({ url, resolve: (id) => new URL(id, url).href })
}
