import type { Bridge, LocalFile } from '../../src/core/phone/bridge'
import { pick, post } from '../../src/core/phone/fileInput'
import { ask, viewer } from './dialogs'
import { make } from './glass'
import { change, note, settings } from './state'

/** Files that lie on the phone, by path. The app gets paths only, as from a real shell. */
const stored = new Map<string, File>()

function store(file: File): LocalFile {
  const path = URL.createObjectURL(file)
  stored.set(path, file)
  return { path, name: file.name, size: file.size }
}

/** The system asks once whether the app may see the member's files. */
async function mayAccess() {
  if (settings.access === 'ask')
    change({ access: (await ask('允许“Velmora”访问您的照片、视频和相机吗？', ['允许', '不允许'])) === 0 ? 'allowed' : 'refused' })
  return settings.access === 'allowed'
}

async function choose(kind: 'image' | 'video', options: Parameters<typeof pick>[1]) {
  if (!(await mayAccess())) return 'refused'
  return (await pick(kind, options)).map((file) => store(file.blob as File))
}

let closeViewer = () => {}

export const files: Pick<
  Bridge,
  | 'pickFiles' | 'capture' | 'upload' | 'download' | 'writePicture' | 'saveToAlbum'
  | 'previewPictures' | 'closePreview' | 'playVideo'
> = {
  pickFiles: (kind, max) => choose(kind, { max }),
  capture: (kind) => choose(kind, { camera: true }),

  upload(address, fields, file, options) {
    const blob = stored.get(file.path)
    if (!blob) return Promise.reject(new Error('文件不存在'))
    return post(address, fields, { ...file, blob }, options)
  },

  async download(address) {
    const reply = await fetch(address)
    if (!reply.ok) throw new Error(`下载失败：${reply.status}`)
    const content = await reply.blob()
    const name = /[^/]*$/.exec(new URL(reply.url).pathname)![0]
    return store(new File([content], name, { type: content.type }))
  },

  async writePicture(data) {
    const content = await (await fetch(data)).blob()
    return store(new File([content], `${Date.now()}.png`, { type: content.type }))
  },

  async saveToAlbum(file) {
    if (!(await mayAccess())) return 'refused'
    if (!stored.has(file.path)) throw new Error('文件不存在')
    note('saved', file.name)
    return 'saved'
  },

  previewPictures(addresses, first, pressed) {
    return new Promise((resolve) => {
      const pictures = addresses.map((address, i) => {
        const picture = make('img', '')
        picture.src = address
        picture.alt = `图片${i + 1}/${addresses.length}`
        let timer: ReturnType<typeof setTimeout>
        picture.onpointerdown = () => (timer = setTimeout(() => pressed(address), 600))
        picture.onpointerup = picture.onpointercancel = () => clearTimeout(timer)
        picture.oncontextmenu = (event) => event.preventDefault()
        picture.draggable = false
        picture.onclick = () => closeViewer()
        return picture
      })
      closeViewer = viewer('图片', pictures, resolve)
      pictures[first]?.scrollIntoView()
    })
  },
  closePreview: () => closeViewer(),

  playVideo: (address) =>
    new Promise((resolve) => {
      const video = make('video', '')
      Object.assign(video, { src: address, controls: true, autoplay: true })
      video.onended = video.onerror = () => close()
      const close = viewer('视频', [video], resolve)
    }),
}
