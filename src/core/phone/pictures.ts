/*
 * Saves, fetches, shares and shows pictures, through the bridge inside the app and through the
 * browser or the messenger elsewhere. Saving by address goes through `keep`, which reduces each
 * attempt to one word, and `downloadAll` turns those words into a single message for the batch.
 * Long-pressing a picture in the app's preview leads back into the same saving path or into
 * sharing.
 */
import { nextTick } from 'vue'
import { albumAllowed, downloadAllowed, explained, offerSettings } from './album'
import { bridge, type LocalFile } from './bridge'
import { isWX } from './device'
import { asLocalFile } from './fileInput'
import { messenger } from './messenger'
import { $plus } from './services'
import { answerBack } from '../screens/back'
import { $tool } from '../screens/tool'

/**
 * A negative choice means the sheet was closed, and nothing is saved. A browser isn't asked first.
 */
export async function saveImg(data: string) {
  if (bridge && (await bridge.choose(['保存图片'], '取消')) < 0) return false
  return saveImgByBase64(data)
}

export async function saveImgByBase64(data: string): Promise<boolean> {
  if (!bridge) return keepInBrowser(data, `${Date.now()}.png`)
  // A rejection while writing or saving becomes "failed", so that only a real refusal leads to the
  // offer of the settings.
  const saved = await explained(albumAllowed, async () => bridge!.saveToAlbum(await bridge!.writePicture(data))).catch(() => 'failed')
  if (saved === 'refused') await offerSettings('用于保存图片')
  else bridge.toast(saved === 'saved' ? '图片保存成功' : '图片保存失败')
  if (saved === 'saved') albumAllowed.set('1')
  return saved === 'saved'
}

/** Hands a file to the browser's downloads; the messenger's browser has none, but lets a finger save a picture. */
async function keepInBrowser(address: string, name: string, isPicture = true) {
  if (isWX()) {
    // The preview must be open before the hint, which tells the member to press the picture in it.
    // The result is false because nothing is stored yet.
    if (isPicture) await show([address], 0)
    $tool.showMessage(isPicture ? '长按图片保存到手机' : '请点击右上角，在浏览器中打开后保存')
    return false
  }
  const link = document.createElement('a')
  link.href = address
  link.download = name
  link.click()
  return true
}

export function urlToBase64(address: string, longest = Infinity): Promise<string> {
  const image = new Image()
  // Without this a picture from another origin would taint the canvas, and `toDataURL` would
  // throw. It has to be set before `src` starts the request.
  image.crossOrigin = 'anonymous'
  return new Promise((resolve, reject) => {
    image.onerror = () => reject(new Error(`Could not load image at ${address}`))
    image.onload = () => {
      const canvas = document.createElement('canvas')
      // Pictures only shrink: 4000 by 3000 with `longest` 1000 gives 0.25, so 1000 by 750, while
      // the default Infinity leaves the scale at 1.
      const scale = Math.min(1, longest / Math.max(image.naturalWidth, image.naturalHeight))
      canvas.width = image.naturalWidth * scale
      canvas.height = image.naturalHeight * scale
      canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height)
      // JPEG has no transparency, so clear areas come out black.
      resolve(canvas.toDataURL('image/jpeg', scale < 1 ? 0.8 : 1))
    }
    image.src = address
  })
}

export const convertBase64ToUrl = async (data: string) => (bridge ? (await bridge.writePicture(data)).path : data)

/**
 * "/a/b%20c.png?x=1" gives "b c.png"; an address that ends in "/" gives "file".
 */
const fileName = (address: string) => decodeURIComponent(/[^/]*$/.exec(address.replace(/[?#].*/, ''))?.[0] || 'file')

async function download(address: string): Promise<LocalFile> {
  if (bridge) return bridge.download(address)
  const reply = await fetch(address)
  // `fetch` resolves for a 404 too, so the status has to be turned into a rejection here.
  if (!reply.ok) throw new Error(String(reply.status))
  const content = await reply.blob()
  return asLocalFile(new File([content], fileName(address), { type: content.type }))
}

/** Puts a file into the album; a browser keeps it where it keeps its downloads. */
async function keep(address: string): Promise<'saved' | 'refused' | 'failed' | 'shown'> {
  const file = $tool.loading('下载中...', download(address))
  // In a browser "shown" means that the messenger's hint has already been given, so `downloadAll`
  // adds no message for it.
  if (!bridge)
    return file.then(async ({ path, name, blob }) => ((await keepInBrowser(path, name, blob?.type.startsWith('image/'))) ? 'saved' : 'shown'), () => 'failed')
  const saved = await explained(downloadAllowed, async () => bridge!.saveToAlbum(await file)).catch(() => 'failed' as const)
  if (saved === 'saved') downloadAllowed.set('1')
  return saved
}

export const downloadByUrl = (address: string) => downloadAll([address])

export async function downloadAll(addresses: string[]): Promise<boolean> {
  const [first = '', ...others] = addresses
  // Shows all pictures in one preview; going through `keep` would open one for each.
  if (others.length && !bridge && isWX()) {
    await show(addresses, 0)
    $tool.showMessage('长按图片保存到手机')
    return false
  }
  // whoever doesn't let the app into their album is asked once for all of them
  const kept = [await keep(first)]
  // The others run together, but only after the first has settled the question of permission.
  if (kept[0] !== 'refused') kept.push(...(await Promise.all(others.map(keep))))
  if (kept.includes('refused')) await offerSettings('用于保存图片')
  else if (kept.includes('failed')) $tool.showMessage('保存失败，请重试！')
  else if (bridge) $tool.showMessage('保存成功')
  return kept.every((one) => one === 'saved')
}

export async function downloadAndSaveImages(addresses: string[]): Promise<LocalFile[]> {
  // A failed download leaves its address in place of the file, so the error can list all that are
  // missing instead of just the first.
  const files = await Promise.all(addresses.map((address) => download(address).catch(() => address)))
  const missing = files.filter((file) => typeof file === 'string')
  if (missing.length) throw new Error(`Error processing images: ${JSON.stringify(missing)}`)
  return files.filter((file) => typeof file !== 'string')
}

export async function shareFiles(files: LocalFile[]): Promise<boolean> {
  try {
    if (bridge) await bridge.share({ type: 'image', pictures: files.map((file) => file.path) })
    else await navigator.share({ files: files.flatMap((file) => (file.blob instanceof File ? [file.blob] : [])) })
    return true
  } catch {
    return false
  }
}

async function show(addresses: string[], first: number) {
  // The messenger gets web addresses only; data addresses go to the page's own preview.
  const onWeb = addresses.every((address) => /^http/.test(address))
  if (onWeb && (await messenger.previewImage(addresses, first))) return
  await import('vant/es/image-preview/style/index')
  const { showImagePreview } = await import('vant/es/image-preview')
  // `remove` is declared below but is called only on closing. It withdraws the back handler, which
  // would otherwise outlive the preview.
  const preview = showImagePreview({ images: addresses, startPosition: first, closeable: true, closeOnPopstate: false, onClose: () => remove() })
  const remove = answerBack(() => {
    preview?.close()
    return true
  })
  // The preview's element is looked up only after Vue has rendered it.
  await nextTick()
  // the kit doesn't name it
  document.querySelector('.van-image-preview')?.setAttribute('aria-label', '图片')
}

export async function previewImage(addresses: string[], first: number, after?: () => void) {
  // `after` is used only inside the app, since the other previews offer no choice.
  if (!bridge) return show(addresses, first)
  await bridge.previewPictures(addresses, first, (address) => void offer(address, after))
}

async function offer(address: string, after?: () => void) {
  const choice = await $plus.choose(['发送给朋友', '保存到手机'])
  // Closing the sheet leaves the preview open and doesn't run `after`.
  if (choice < 0) return
  // what follows shows in the page, below the preview
  bridge?.closePreview()
  after?.()
  if (choice === 0) await $plus.share('weixin', { type: 'image', pictures: [address] })
  else await downloadByUrl(address)
}
