import { $tool } from '@/core/screens/tool'
import { capture } from './capture'

/** A poster as a picture (data address), while the member waits. Nothing where it can't be made, which they are told. */
export const takePicture = (poster: HTMLElement) =>
  $tool.loading('保存海报中...', capture(poster)).catch((error) => {
    console.error('poster', error)
    $tool.showMessage('生成图片失败')
  })
