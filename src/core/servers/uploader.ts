import { watch } from 'vue'
import { albumAllowed, cameraAllowed, explained, offerSettings } from '../phone/album'
import { bridge, type LocalFile } from '../phone/bridge'
import { pick, post } from '../phone/fileInput'
import { Failure, $http, tryAgain } from './http'
import { awaited, untilInFront, wasLeft } from '../screens/answers'
import { inFront, places } from '../screens/places'
import { settings } from './settings'
import { $tool } from '../screens/tool'

type Kind = 'image' | 'video'
interface Uploaded {
  /** public address on the image server */
  url: string
  /** what the object store calls it */
  key: string
}

/** Pictures or videos from the album; none when the member cancels or refuses access. */
export async function chooseImage(max = 1, kind: Kind = 'image'): Promise<LocalFile[]> {
  if (!bridge) return pick(kind, { max })
  return allowed(albumAllowed, () => bridge!.pickFiles(kind, max))
}

/** A photo or a video taken now; none when the member cancels or refuses access. */
export async function getCamera(kind: Kind = 'image'): Promise<LocalFile[]> {
  if (!bridge) return pick(kind, { camera: true })
  return allowed(cameraAllowed, () => bridge!.capture(kind))
}

async function allowed(permission: typeof albumAllowed, pick: () => Promise<LocalFile[] | 'refused'>) {
  const files = await explained(permission, pick).catch((error: Error) => {
    $tool.showMessage(error.message)
    return []
  })
  if (files === 'refused') {
    await offerSettings('用于访问本地照片/视频')
    return []
  }
  if (files.length) permission.set('1')
  return files
}

interface Way {
  folder: string
  /** what they are all stored as; their own unless given */
  extension?: string
}

/**
 * Sends files to a folder of the object store, one after another in the order given, with a layer that tells how far
 * it is and can stop it. It goes on while another screen is in front, and ends with its own. What didn't arrive can be sent
 * again without picking it anew. Resolves to those that arrived; `soFar` hears of them after each one, as on a slow
 * network the page may be gone before the last.
 * `const [photo] = await upload('peopleImage', await chooseImage())`
 */
export async function upload(folder: string, files: LocalFile[], { maxSize = Infinity, extension, soFar }: { maxSize?: number; extension?: string; soFar?: (arrived: Uploaded[]) => void } = {}): Promise<Uploaded[]> {
  const fitting = files.filter(({ size }) => size <= maxSize)
  if (fitting.length < files.length) $tool.showMessage(`超出上传${maxSize / 1048576}M限制，已取消上传`)

  const arrived = new Map<LocalFile, Uploaded>()
  const inOrder = () => fitting.flatMap((file) => arrived.get(file) ?? [])
  for (let left = fitting; left.length;) {
    const problem = await sendAll(left, { folder, extension }, (file, one) => {
      arrived.set(file, one)
      soFar?.(inOrder())
    })
    left = fitting.filter((file) => !arrived.has(file))
    if (!problem || !(await isWantedAgain(problem, left.length))) break
  }
  return inOrder()
}

/** Whoever looks at another screen instead of answering is asked once they are back. */
async function isWantedAgain(problem: string, count: number): Promise<boolean> {
  while (await untilInFront()) {
    const isWanted = await $tool.showConfirm(problem, { title: `${count}个文件没有传上去`, confirm: '重新上传', cancel: '不传了' })
    if (isWanted || !wasLeft()) return isWanted
  }
  return false
}

/** Resolves to why some didn't arrive; "" where all did, or the member has stopped it. */
async function sendAll(files: LocalFile[], { folder, extension }: Way, arrive: (file: LocalFile, one: Uploaded) => void): Promise<string> {
  const stopping = new AbortController()
  const { signal } = stopping
  const stop = () => stopping.abort()
  const screen = inFront.value
  const unwatch = watch(places, (all) => screen && !all.includes(screen) && stop())
  const layer = $tool.layer('正在上传', { stop })

  let problem = ''
  for (const [i, file] of files.entries()) {
    if (signal.aborted) break
    const text = (layer.text = files.length > 1 ? `正在上传 ${i + 1}/${files.length}` : '正在上传')
    const progress = (part: number) => (layer.text = file.size > 3e6 ? `${text} ${Math.floor(part * 100)}%` : text)
    try {
      arrive(file, await awaited(send(folder, extension ? { ...file, name: `file.${extension}` } : file, { signal, progress })))
    } catch (error) {
      problem = (error instanceof Error && error.message) || '上传失败，请重试'
    }
  }
  layer.end()
  unwatch()
  return signal.aborted ? '' : problem
}

async function send(folder: string, file: LocalFile, options: { signal: AbortSignal; progress: (part: number) => void }) {
  const { data } = await $http.get<{ token: string }>('/api/files/getUpToken2', { signal: options.signal })
  const { decrypt } = await import('../phone/aes')
  const fields: [string, string][] = [
    ['dataType', 'json'],
    ['cache', 'false'],
    ['processData', 'false'],
    ['cache', 'false'],
    ['token', decrypt(data.token, settings.uploadPassPhrase)],
    ['key', objectKey(folder, file.name)],
  ]
  const { status, body } = await (file.blob || !bridge ? post : bridge.upload.bind(bridge))(settings.uploadAddress, fields, file, options)
  const key = status === 200 && storedKey(body)
  if (!key) throw new Failure({ message: '上传失败，请重试' })
  return { key, url: settings.urlPrefix + key }
}

function storedKey(body: string) {
  try {
    return (JSON.parse(body) as { key?: string }).key
  } catch {
    return undefined
  }
}

/** "peopleImage/2025/3/2/abc123.jpg" */
export function objectKey(folder: string, fileName: string, now = new Date()) {
  const name = BigInt(Math.random().toFixed(9).slice(3, 6) + now.getTime()).toString(36)
  const extension = fileName.slice(fileName.lastIndexOf('.') + 1)
  return `${folder}/${now.getFullYear()}/${now.getMonth() + 1}/${now.getDate()}/${name}.${extension}`
}

/** Makes an uploaded file known to the main server, which gives it an id. `fileType` says what it is for. */
export async function getFileId(key: string, fileType: string) {
  return (await $http.post<string | number>('/api/files/savePath', { filePath: key, fileType }, { unanswered: '' })).data
}

/** The main server itself stores a picture, given as data address, and tells its address; "" for none. */
export async function storePicture(mediaId: string, fileType: string | number) {
  const { data } = await $http.post<{ fileUrl: string } | null>('/api/files/uploadBase64', { mediaId, fileType }, { unanswered: tryAgain })
  return data?.fileUrl ?? ''
}
