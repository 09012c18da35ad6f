import { messenger } from './messenger'
import { onLeft, onShown, useLater } from '../screens/screen'

/** While the screen is shown, the messenger's menu lacks these items, such as "copyUrl" or "share:timeline". */
export function useHiddenItems(names: string[], after = 1000) {
  const items = names.map((name) => `menuItem:${name}`)
  const later = useLater()
  let showItems: Promise<() => void> | undefined
  onShown(() => void later(after, () => (showItems = messenger.hideMenuItems(items))))
  onLeft(() => void showItems?.then((show) => show()))
}
