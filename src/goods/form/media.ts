import type { LocalFile } from '@/core/phone/bridge'
import type { GoodsRecord } from '../record'
import type { GoodsScreen } from './rows'

type Single = 'goodsImageUrl' | 'videoUrl' | 'vlShareImage' | 'goodsExplosivesImageUrl' | 'mainFigureImage'
type Several = 'goodsImageSubUrls' | 'goodsImageSubDetailUrls'

/** Pictures or the video behind a field of a goods, and where they are stored. */
export interface GoodsMedia {
  label: string
  field: Single | Several
  folder: string
  kind?: 'video'
  on?: GoodsScreen[]
  /** lies where files from web pages do, and is stored as this */
  fromWeb?: 'png' | 'mp4'
  problem?: (file: LocalFile) => string
}

const kilobytes = ({ size }: LocalFile) => Math.round(size / 1024)
export const pictureProblem = (file: LocalFile) => (kilobytes(file) > 1024 ? '选择的图片大于1M' : '')
export function videoProblem(file: LocalFile): string {
  if (!/\.(avi|wmv|mkv|mp4|mov|rm|3gp|flv|mpg|rmvb)$/i.test(file.name)) return '视频文件格式不正确'
  return kilobytes(file) > 10240 ? '上传视频不能超过10M' : ''
}

export const beforeDetail: GoodsMedia[] = [
  { label: '商品主图', field: 'goodsImageUrl', folder: 'goodsImage' },
  { label: '商品图片', field: 'goodsImageSubUrls', folder: 'goodsImage/sub', fromWeb: 'png', problem: pictureProblem },
  { label: '详情图片', field: 'goodsImageSubDetailUrls', folder: 'goodsImage/detail', fromWeb: 'png', problem: pictureProblem },
]
export const afterDetail: GoodsMedia[] = [
  { label: '商品视频', field: 'videoUrl', folder: 'goodsVideo', kind: 'video', fromWeb: 'mp4', problem: videoProblem },
  { label: '小程序分享图片(5:4)', field: 'vlShareImage', folder: 'vlShareImage', on: ['publish', 'publishPeriodic', 'preview'] },
  { label: '爆品主推图片(建议尺寸718*300px)', field: 'goodsExplosivesImageUrl', folder: 'goodsExplosivesImage', on: ['publish'] },
  { label: '爆品主推图片', field: 'mainFigureImage', folder: '', on: ['preview'] },
]

export const isSeveral = (field: GoodsMedia['field']): field is Several => field.endsWith('Urls')
export const addressesOf = (goods: GoodsRecord, field: GoodsMedia['field']): string[] =>
  isSeveral(field) ? goods[field] : [goods[field]].filter(Boolean)
export function setAddresses(goods: GoodsRecord, field: GoodsMedia['field'], addresses: string[]) {
  if (isSeveral(field)) goods[field] = addresses
  else goods[field] = addresses[0] ?? ''
}
