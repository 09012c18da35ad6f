/** A push message: what the notification says and what a tap on it opens (see `openLink`). */
export interface PushMessage {
  title: string
  content: string
  linkUrl?: string
  urlType?: number | string
}

/** A file that the member picked. */
export interface LocalFile {
  /** address on the phone; pictures and videos show from it */
  path: string
  name: string
  /** bytes */
  size: number
  /** the file itself, where a browser picked it */
  blob?: Blob
}

export type ShareMessage = (
  | { type: 'web'; title: string; content?: string; href: string; thumbs?: string[] }
  | { type: 'image'; pictures: string[] }
  | { type: 'video'; title: string; content?: string; thumbs?: string[]; media: string }
  | {
      type: 'miniProgram'
      title: string
      thumbs: string[]
      miniProgram: { id: string; path: string; webUrl: string; type: 0 }
    }
) & {
  /** to the messenger's timeline instead of a chat */
  extra?: { scene: 'WXSceneTimeline' }
}

interface ShareService {
  /** "weixin" is the messenger */
  id: string
  /** its name, as members know it */
  description: string
  authenticated: boolean
  authorize(): Promise<void>
  send(message: ShareMessage): Promise<void>
  /** type 0 is the released edition */
  launchMiniProgram(request: { id: string; type: 0; path: string }): void
}

/** An outside account to sign in with. */
export interface SignInService {
  /** "weixin" or "apple" */
  id: string
  /** what the last sign-in gave; `user` is the Apple user id */
  authorization?: { credential: string; user?: string }
  signIn(): Promise<void>
  getUserInfo(): Promise<{ openId: string; unionId: string }>
}

export interface PaymentChannel {
  /** "wxpay" or "alipay" */
  id: string
  /** takes the statement that the server made; rejects when the payment failed or was cancelled */
  pay(statement: string): Promise<void>
}

export interface BridgeEvents {
  /** the connection changed: "wifi", "4g", "none" … */
  network: string
  /** the app is in the foreground again */
  resume: undefined
  /** another app opened this one at an address */
  newIntent: string
  /** a push arrived while the app runs */
  pushReceive: PushMessage
  /** a notification was tapped */
  pushClick: PushMessage
  backKey: undefined
}

type Kind = 'image' | 'video'

/**
 * What the native shell does for the app. The shell puts it into the app's own page as `window.bridge` before any other
 * script runs, and into no other: neither into pages that this one frames, nor into those it opens. Every promise settles; one that failed rejects with an `Error` whose message may be shown.
 */
export interface Bridge {
  os: 'Android' | 'iOS'
  version: { name: string; code: number }
  /** One handler for each event. What happened before it was set is delivered then. */
  on<E extends keyof BridgeEvents>(event: E, handler: (value: BridgeEvents[E]) => void): void

  // messages over everything, also over native screens
  toast(text: string): void
  alert(text: string): Promise<void>
  /** true for the first button */
  confirm(text: string, buttons: [yes: string, no: string]): Promise<boolean>
  /** a sheet of buttons: index of the one tapped, -1 when the sheet was closed */
  choose(buttons: string[], cancel?: string): Promise<number>
  /** covers the screen until `hideWaiting` */
  showWaiting(text?: string): void
  hideWaiting(): void

  // the app on the phone
  setStatusBar(background: string, ink: 'dark' | 'light'): void
  setBadge(count: number): void
  pushClientId(): Promise<string>
  /** puts a message among the phone's notifications */
  notify(message: PushMessage): void
  notificationsAllowed(): Promise<boolean>
  openNotificationSettings(): void
  /** the app's page in the phone's settings */
  openSettings(): void
  copyText(text: string): Promise<void>
  moveToBack(): void
  quit(): void
  /** gets a new version and installs it; `progress` is told parts of 1 */
  install(address: string, progress: (part: number) => void): Promise<void>

  // other apps and pages
  /** lets the system open an address: a page in its browser, or the app that knows the scheme */
  openAddress(address: string): Promise<void>
  /** starts another app by its package name */
  openApp(name: string): Promise<void>
  /** shows a page in a window of its own, with a title bar and a way back; resolves when it is closed */
  openWindow(address: string): Promise<void>
  /** false when no such window is open */
  closeWindow(): boolean
  shareServices(): Promise<ShareService[]>
  /** the phone's own share sheet */
  share(message: ShareMessage): Promise<void>
  signInServices(): Promise<SignInService[]>
  paymentChannels(): Promise<PaymentChannel[]>

  // pictures, videos, files
  /** from the album; none when the member cancels */
  pickFiles(kind: Kind, max: number): Promise<LocalFile[] | 'refused'>
  /** a photo or a video taken now; none when the member cancels */
  capture(kind: Kind): Promise<LocalFile[] | 'refused'>
  /** posts a form with the file as its last field */
  upload(
    address: string,
    fields: [name: string, value: string][],
    file: LocalFile,
    options: { signal: AbortSignal; progress: (part: number) => void },
  ): Promise<{ status: number; body: string }>
  download(address: string): Promise<LocalFile>
  /** makes a file of a picture given as data address */
  writePicture(data: string): Promise<LocalFile>
  saveToAlbum(file: LocalFile): Promise<'saved' | 'refused'>
  /** full screen; `pressed` is told the picture that a finger rests on. Resolves when it is closed. */
  previewPictures(addresses: string[], first: number, pressed: (address: string) => void): Promise<void>
  closePreview(): void
  /** full screen, to its end or until the member leaves it */
  playVideo(address: string): Promise<void>
}

declare global {
  interface Window {
    bridge?: Bridge
  }
}

/** The phone, where the app runs in its native shell; nothing in a browser. Most screens want `$plus` instead. */
export const bridge = window.bridge
