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

/** The main server itself stores the main picture of a goods. Resolves to its address, or to none. */
async function sendMainPicture(): Promise<string[]> {
  const [file] = await pick('image', {})
  if (!file?.blob) return []
  const mediaId = await readAsAddress(file.blob)
  const sent = $http.post<{ fileUrl: string } | null>('/api/files/uploadBase64', { mediaId, fileType: '2' }, { unanswered: tryAgain })
  return [text((await $tool.loading('正在上传', sent)).data?.fileUrl)].filter(Boolean)
}

/** How the main picture is chosen and stored. Inside the messenger it goes the way of all other pictures. */
export const mainPictureWay = () => (isWX() ? undefined : sendMainPicture)
