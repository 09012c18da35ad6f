import { $tool } from '@/core/screens/tool'
import { capture } from './capture'

/**
 * A poster as a picture (data address), while the member waits. Nothing where it can't be made, which they are told; without
 * words they only look at it, and have closed it themselves where it is gone.
 */
export const takePicture = (poster: HTMLElement, words = '保存海报中...') =>
  $tool.loading(words, capture(poster)).catch((error) => {
    console.error('poster', error)
    if (words || poster.isConnected) $tool.showMessage('生成图片失败')
  })
