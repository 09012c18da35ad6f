import { isWX } from '@/core/device'
import { $http, tryAgain } from '@/core/http'
import { pick } from '@/core/phone/fileInput'
import { text } from '@/core/record'
import { $tool } from '@/core/tool'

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
  const mediaId = await readAsAddress(file.blob)
  const sent = $http.post<{ fileUrl: string } | null>('/api/files/uploadBase64', { mediaId, fileType }, { unanswered: tryAgain })
  return [text((await $tool.loading('正在上传', sent)).data?.fileUrl)].filter(Boolean)
}

/**
 * How the main picture of a goods is chosen and stored, or another that the main server knows by its `fileType`. Inside
 * the messenger it goes the way of all other pictures.
 */
export const mainPictureWay = (fileType = '2') => (isWX() ? undefined : () => sendPicture(fileType))
