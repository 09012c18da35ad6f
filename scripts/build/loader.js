// Loads the scripts: small, and also able to read them from the phone's file system. Stands in index.html behind SystemJS.
//
// Scripts call each other by lasting names, "./~OrderList", so that a release renames only what it changes. One table, which
// comes with the first of them, tells the files, and what each needs: all of that is asked for at once, not level by level.
// Small ones that are needed together share a file: "Skeleton.and-abcd1234.js#cell".
{
  const loading = System.constructor.prototype
  const { createScript, instantiate, resolve } = loading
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
    const [file, part] = url.split('#')
    if (part) return this.import(file).then((parts) => parts[part])
    const begun = early.get(url)
    if (early.delete(url)) return begun
    const load = () => instantiate.call(this, url, ...rest).catch(async (error) => {
      if (await isGone(url, error)) {
        dispatchEvent(new CustomEvent('filegone'))
        throw error
      }
      dispatchEvent(new CustomEvent('filelost', { detail: url }))
      await new Promise((again) => setTimeout(again, 1000))
      return load()
    })
    return load()
  }

  // no picture goes first
  loading.createScript = (url) => Object.assign(createScript(url), { fetchPriority: 'high' })

  /** on their way before the script that needs them has said so */
  const early = new Map()
  const begin = (url) => early.set(url, System.instantiate(url)).get(url).catch(() => early.delete(url))

  let table
  /** "OrderList abcd1234 3 17,cell ~800,…": name, hash or the place of the file that it shares, and the places of those that it needs */
  const readTable = ({ default: text }) => {
    const rows = text.split(',').map((row) => row.split(' '))
    const fileOf = ([name, hash]) => (hash[0] === '~' ? `${fileOf(rows[hash.slice(1)])}#${name}` : `${name}-${hash}.js`)
    return new Map(rows.map((row) => [row[0], { file: fileOf(row), needs: row.slice(2).map((at) => rows[at][0]) }]))
  }
  const asked = new Set()
  const isNew = (one) => !asked.has(one) && asked.add(one)
  const askFor = (all, name) => {
    for (const need of all.get(name).needs) {
      if (!isNew(need)) continue
      const [file] = all.get(need).file.split('#')
      if (isNew(file)) begin(folder + file)
      askFor(all, need)
    }
  }

  loading.resolve = function (id, parent) {
    if (!id.startsWith('./~')) return resolve.call(this, id, parent)
    table ??= System.import(folder + SCRIPT_TABLE).then(readTable)
    return table.then((all) => {
      const name = id.slice(3)
      const { file } = all.get(name)
      asked.add(name).add(file.split('#')[0])
      // in the phone's shell they lie on the phone
      if (location.protocol !== 'file:') askFor(all, name)
      return folder + file
    })
  }
  loading.createContext = (url) => ({ url, resolve: (id) => new URL(id, url).href })
}
