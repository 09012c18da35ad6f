import { messenger } from '@/core/messenger'
import { onLeft, onShown, useLater } from '@/core/screen'

const browsing = ['copyUrl', 'originPage', 'openWithQQBrowser', 'openWithSafari', 'favorite']

/** While the screen is shown, the messenger's menu lacks what would lead the page elsewhere; unless told, its sharing too. */
export function useShortMenu({ canShare = false } = {}) {
  const items = [...browsing, ...(canShare ? [] : ['share:appMessage', 'share:timeline'])].map((item) => `menuItem:${item}`)
  const later = useLater()
  let showItems: Promise<() => void> | undefined
  onShown(() => void later(500, () => (showItems = messenger.hideMenuItems(items))))
  onLeft(() => void showItems?.then((show) => show()))
}
