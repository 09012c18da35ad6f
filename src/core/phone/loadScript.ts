const loading = new Map<string, Promise<void>>()

/** Loads an outside script, once for each address; one that failed may be tried again. */
export function loadScript(address: string): Promise<void> {
  const script = loading.get(address) ?? new Promise<void>((resolve, reject) => {
    const tag = document.createElement('script')
    tag.src = address
    tag.onload = () => resolve()
    tag.onerror = () => {
      loading.delete(address)
      tag.remove()
      reject(new Error(`${address} could not be loaded`))
    }
    document.head.append(tag)
  })
  loading.set(address, script)
  return script
}
