/** What a poster shows. Pictures are addresses; an empty one leaves its place empty. */
export interface PosterCardRecord {
  /** goods picture, or the ground of a shop's or zone's poster */
  goodsImg: string
  /** the mini program's code */
  qrCode: string
  headImg: string
  nickName: string
  /** the sharer is a fruit consultant */
  fruitConsultant?: boolean
  goodname?: string
  specificationName?: string
  retailPrice?: number | string
}
