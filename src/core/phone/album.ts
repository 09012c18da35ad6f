import { ref } from 'vue'
import { bridge } from './bridge'
import { storedText, type Stored } from './stored'

/** While true, the frame explains above the screen why the phone asks for access to the album. */
export const explainsAlbum = ref(false)

/** "1" once the album, the camera or a download has been allowed; Android then needs no explanation any more */
export const albumAllowed = storedText('authorizationDialog', 'phone')
export const cameraAllowed = storedText('authorizationDialog1', 'phone')
export const downloadAllowed = storedText('authorizationDialog2', 'phone')

/** Does something that Android asks the member about, with the explanation in sight until it was allowed once. */
export async function explained<T>(allowed: Stored<string>, work: () => Promise<T>): Promise<T> {
  explainsAlbum.value = bridge?.os === 'Android' && !allowed.get()
  return work().finally(() => (explainsAlbum.value = false))
}

/** Access was refused: offers the way to the phone's settings. */
export async function offerSettings(purpose: '用于保存图片' | '用于访问本地照片/视频') {
  const text = `VelmoraAPP将使用存储权限，${purpose}，您可以点击【继续】前往开启`
  if (await bridge?.confirm(text, ['继续', '关闭'])) bridge?.openSettings()
}
