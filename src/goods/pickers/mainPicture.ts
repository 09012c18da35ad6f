import { isWX } from '@/core/phone/device'
import { pick } from '@/core/phone/fileInput'
import { $tool } from '@/core/screens/tool'
import { storePicture } from '@/core/servers/uploader'

const readAsAddress = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error as Error)
    reader.readAsDataURL(file)
  })

/** The main server itself stores such a picture. Resolves to its address, or to none. */
async function sendPicture(fileType: string): Promise<string[]> {
  const [file] = await pick('image', {})
  if (!file?.blob) return []
  const address = await $tool.loading('正在上传', storePicture(await readAsAddress(file.blob), fileType))
  return address ? [address] : []
}

/**
 * How the main picture of a goods is chosen and stored, or another that the main server knows by its `fileType`. Inside
 * the messenger it goes the way of all other pictures.
 */
export const mainPictureWay = (fileType = '2') => (isWX() ? undefined : () => sendPicture(fileType))
