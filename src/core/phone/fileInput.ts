import type { Bridge, LocalFile } from './bridge'

/** The browser's own way to pick files; none when the member cancels. */
export function pick(kind: 'image' | 'video', { max = 1, camera = false }): Promise<LocalFile[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = `${kind}/*`
  input.multiple = max > 1
  if (camera) input.capture = 'environment'
  // iPhones forget a field that is nowhere in the page, and with it what was picked
  input.hidden = true
  document.body.append(input)

  return new Promise<LocalFile[]>((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])].slice(0, max).map(asLocalFile))
    input.oncancel = () => resolve([])
    // older browsers keep quiet about a cancelled pick, but a touch on the page shows that it is over
    if (!('oncancel' in HTMLInputElement.prototype)) addEventListener('pointerdown', () => resolve([]), { once: true, capture: true })
    input.click()
  }).finally(() => input.remove())
}

/** A file from a browser, or a picture that the app made itself, as the uploader takes it. */
export const asLocalFile = (blob: File): LocalFile =>
  ({ path: URL.createObjectURL(blob), name: blob.name, size: blob.size, blob })

/** Posts a form whose last field is the file. */
export const post: Bridge['upload'] = (address, fields, file, { signal, progress }) =>
  new Promise((resolve, reject) => {
    const form = new FormData()
    for (const [name, value] of fields) form.append(name, value)
    if (file.blob) form.append('file', file.blob, file.name)

    const request = new XMLHttpRequest()
    request.upload.onprogress = ({ loaded, total }) => progress(loaded / total)
    request.onload = () => resolve({ status: request.status, body: request.responseText })
    request.onerror = request.onabort = () => reject(new Error())
    signal.addEventListener('abort', () => request.abort())
    if (signal.aborted) return reject(new Error())
    request.open('POST', address)
    request.send(form)
  })
