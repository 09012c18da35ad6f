import { toGoodsRecord, type GoodsRecord } from './record'

/** A goods that nobody has written yet. The server expects every field, also those that no form shows. */
const blank = {
  goodsType: 1,
  goodsImageUrl: '', goodsImageSubUrls: [], goodsImageSubDetailUrls: [], goodsDetails: '', videoUrl: '', vlShareImage: '', serverId: '',
  goodsName: '', goodsAbbreviation: '', goodsCode: '', goodsSubDS: [], parentGoodsCategoryId: '', typeName: '',
  goodsOrigin: '', goodsSpecifications: '', goodsPacking: '', goodsExp: '', giveLoves: '',
  supportExpress: '', shippingTemplateId: '', goodsDelivery: '', serviceScope: '', presaleInstructions: '', aftersaleInstructions: '',
  courseId: '', courseTitle: '', liveUrl: '', logisticsTemplateId: '', logisticsTemplateName: '',
  linePrice: '', retailPrice: '', specialAgentPrice: '', exclusiveAgentPrice: '', deductionPercentage: 0, aftersaleSinglePrice: '',
  stock: null, placeLeastPieces: '', placeIncrType: '', logisticsLeastPieces: '', logisticsIncrType: '', goodsSort: '',
  supplierIds: [], labelIds: [], goodsConsumer: '1', goodsAgent: '1', topicIds: [], countNum: '1', shareNum: '0', invalidDuration: '',
  afterSaleTimeLimit: null, afterSaleWtjTimeLimit: null, recoverStock: '', recoverNum: '', isRecover: '1',
  piecesLimitFlag: false, goodsLimitType: '', goodsLimitList: [], relatedWords: '', relatedList: [], forecastAfterSaleRate: '',
  goodsBrand: '', goodsLevel: '0', goodsStatistical: '',
  isHot: '0', isRecommend: '0', isCount: '1', shareFlag: '0', restricted: '', goodsBatchNo: '',
}
const onlyStandard = {
  goodsExplosivesImageUrl: '', preStock: null, warningStock: null, replenishmentDate: '', replenishmentDateStr: '', estimatedShelfTimeStr: '',
}
const onlyPeriodic = { goodsTypeNew: 1, firstSendBegin: '', firstSendEnd: '', sendCycle: '7', sendCount: '', invalidDuration: '1' }

export const newGoods = () => toGoodsRecord({ ...blank, ...onlyStandard } as unknown as GoodsRecord)
export const newPeriodicGoods = () => toGoodsRecord({ ...blank, ...onlyPeriodic } as unknown as GoodsRecord)
