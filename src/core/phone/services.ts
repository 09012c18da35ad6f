import { bridge, type LocalFile, type ShareMessage } from './bridge'
import { choose } from '../screens/choose'

const pictures = () => import('./pictures')
const videos = () => import('./videos')
const webShare = () => import('./webShare')

/**
 * What screens ask of the phone. In a browser the same calls use what the browser and the messenger offer, so that
 * no screen needs to know where it runs. Each tells the member how it ended; none rejects unless it says so.
 */
export const $plus = {
  /** Sends something through one of the phone's share services, as a rule "weixin", the messenger. */
  async share(id: string, message: ShareMessage): Promise<boolean> {
    if (!bridge) return (await webShare()).share(message)
    const services = await bridge.shareServices().catch(() => [])
    const service = services.find((one) => one.id === id)
    if (!service) {
      bridge.toast('当前环境不支持微信分享操作！')
      return false
    }
    try {
      if (!service.authenticated) await service.authorize()
    } catch (error) {
      console.warn('认证授权失败', error)
      return false
    }
    return service.send(message).then(
      () => {
        bridge!.toast(`分享到"${service.description}"成功！`)
        return true
      },
      (error: Error) => {
        bridge!.toast(`分享到"${service.description}"失败！${error.message}`)
        return false
      },
    )
  },

  /** Lets the member choose where something is shared to. */
  async shareAnywhere(message: ShareMessage): Promise<boolean> {
    if (!bridge) return (await webShare()).share(message)
    return bridge.share(message).then(
      () => true,
      () => {
        bridge!.toast('分享失败')
        return false
      },
    )
  },

  /** A sheet of buttons: index of the one tapped, -1 when the member closes it. */
  choose(buttons: string[]): Promise<number> {
    return bridge ? bridge.choose(buttons, '取消') : choose(buttons)
  },

  /** Offers to save a picture, given as data address, to the album. */
  saveImg: async (data: string) => (await pictures()).saveImg(data),
  /** Saves a picture, given as data address, to the album. */
  saveImgByBase64: async (data: string) => (await pictures()).saveImgByBase64(data),
  /** A picture's content as data address, shrunk where it has more pixels to a side than `longest`; rejects when it can't be loaded. */
  urlToBase64: async (address: string, longest?: number) => (await pictures()).urlToBase64(address, longest),
  /** Makes a file of a picture given as data address, to be shared; resolves to its address, rejects when it fails. */
  convertBase64ToUrl: async (data: string) => (await pictures()).convertBase64ToUrl(data),
  /** Saves a picture or a video to the album; true once it is there. */
  downloadByUrl: async (address: string) => (await pictures()).downloadByUrl(address),
  /** Saves pictures to the album, or one video; true once all are there. */
  downloadAll: async (addresses: string[]) => (await pictures()).downloadAll(addresses),
  /** Fetches pictures as files, in the order given, for `shareFiles`; rejects when one fails. */
  downloadAndSaveImages: async (addresses: string[]) => (await pictures()).downloadAndSaveImages(addresses),
  /** Whether files can be handed on at all; where not, `share` tells how pictures are sent. */
  sharesFiles: () => Boolean(bridge ?? navigator.canShare?.({ files: [new File([''], 'a.png', { type: 'image/png' })] })),
  /** Hands files to the phone's share sheet; silent. */
  shareFiles: async (files: LocalFile[]) => (await pictures()).shareFiles(files),
  /** Shows pictures full screen; a long press offers to send or save one, `after` runs when one of these is chosen. */
  previewImage: async (addresses: string[], first = 0, after?: () => void) =>
    (await pictures()).previewImage(addresses, first, after),

  /** A video's picture at its first second, and its proportion; rejects when it can't be read. */
  getVideoMsg: async (address: string) => (await videos()).getVideoMsg(address),
  /** The size at which a video fits into a box; rejects when it can't be read. */
  calculateVideoSize: async (address: string, maxWidth: number, maxHeight: number) =>
    (await videos()).calculateVideoSize(address, maxWidth, maxHeight),
}
