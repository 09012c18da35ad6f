import { isWebAddress, openUrl } from '@/core/phone/links'
import { once } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import { getLink, type SourceLink } from './api'

export const notViewable = '暂时无法查看'

/** Opens what a link of the library leads to; `before` runs once it is known that there is something. */
export const useOpening = (before?: () => void) => once(async ({ id }: SourceLink) => {
  const { sourceUrl } = await $tool.loading('加载中', getLink(id))
  if (!isWebAddress(sourceUrl)) return $tool.showMessage(notViewable)
  before?.()
  await openUrl(sourceUrl)
})
