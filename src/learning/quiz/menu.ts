import { useHiddenItems } from '@/core/phone/menu'

const browsing = ['copyUrl', 'originPage', 'openWithQQBrowser', 'openWithSafari', 'favorite']

/** While the screen is shown, the messenger's menu lacks what would lead the page elsewhere; unless told, its sharing too. */
export const useShortMenu = ({ canShare = false } = {}) => useHiddenItems([...browsing, ...(canShare ? [] : ['share:appMessage', 'share:timeline'])], 500)
