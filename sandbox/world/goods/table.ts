import type { World } from '..'
import { dayFrom, dayOf, monthAndDay, stamp } from '../calendar'
import { goods, type Goods } from './record'

/** sent cold, yet not from where it is picked: frozen, alive, or packed with other things */
const frozen = { freight: 'cold', supportExpress: '顺丰速运(冷链)，京东快递（冷链）' } as const
const coldChain = { freight: 'cold', supportExpress: '顺丰速运(冷链)，京东快递（冷链）', goodsDelivery: '产地冷库，采摘后4小时内发车' } as const

/** Every goods of the world. Prices: retail, shopkeeper, distributor. */
export function allGoods(world: World): Goods[] {
  const day = (days: number) => dayOf(dayFrom(world, days))
  const moment = (days: number, time: string) => stamp(dayFrom(world, days, time))
  const thisMorning = [101]
  const fromTheFarm = [102]

  return [
    // 当季鲜果
    goods(1001, '阳山水蜜桃 单果250克以上 12枚', [79, 66, 58], 326, 1, {
      ...coldChain, subCategoryId: 11, tagCategoryIds: thisMorning, deductionPercentage: 0.1,
      goodsSpecifications: '12枚/箱', recommendedCopywriter: '皮薄汁多，冷链直达',
      cornerMarkCopywriter: '今早现摘',
      form: {
        goodsDetails: JSON.stringify([
          { imgUrl: '', textCont: '阳山水蜜桃，每天清晨采摘' }, { imgUrl: '/wide/阳山水蜜桃-1001.png', textCont: '单果250克以上，皮薄汁多。' },
        ]),
        relatedList: [{ toGoodsId: 1006, goodsName: '砀山黄桃 脆甜多汁 5斤装' }],
      },
    }),
    goods(1002, '云南高原蓝莓 花香大果 125克×6盒', [89, 75, 66], 218, 1, {
      ...coldChain, subCategoryId: 12, tagCategoryIds: fromTheFarm, deductionPercentage: 0.1, recommendedCopywriter: '花香大果，开盒就能吃',
      form: { recoverStock: 12, remindNum: 36, linePrice: 109 },
    }),
    goods(1003, '烟台美早大樱桃 特大果 3斤装', [99, 82, 72], 0, 1, { ...coldChain, subCategoryId: 12 }),
    goods(1004, '大连红灯樱桃 2斤装', [69, 58, 51], 88, 1, {
      ...coldChain, subCategoryId: 12, tagCategoryIds: thisMorning, form: {
        goodsConsumer: '0', piecesLimitFlag: true, goodsLimitType: '0', goodsLimitList: [{ consumerType: 2, timeLimit: 30, piecesLimit: 1 }],
      },
    }),
    goods(1005, '会泽夏草莓 3斤装', [75, 63, 55], 4, 1, { ...coldChain, subCategoryId: 12, deductionPercentage: 0.1 }),
    goods(1006, '砀山黄桃 脆甜多汁 5斤装', [45.9, 38.5, 33], 640, 1, { subCategoryId: 11, tagCategoryIds: fromTheFarm, recommendedCopywriter: '脆甜多汁，削皮就吃' }),
    goods(1007, '新疆小白杏 5斤装', [49.9, 41.8, 36], 275, 1, { subCategoryId: 11, form: { supplierIds: null, shippingTemplateId: null, shippingTemplateName: null } }),
    goods(1008, '云南阳光玫瑰葡萄 3斤装', [68, 57, 49.5], 152, 1, {
      ...coldChain, subCategoryId: 13, deductionPercentage: 0.2, recommendedCopywriter: '脆甜无籽，玫瑰香气', courseId: 301,
    }),
    goods(1009, '夏黑葡萄 无籽 4斤装', [42, 35, 30], 510, 1, {
      subCategoryId: 13, recommendedCopywriter: '无籽多汁，孩子爱吃',
    }),
    goods(1010, '巨峰葡萄 5斤装', [39.9, 33, 28.5], -3, 1, { subCategoryId: 13 }),
    goods(1011, '洛川红富士苹果 80果 12枚', [59, 49, 42], 900, 1, { subCategoryId: 14, tagCategoryIds: fromTheFarm, recommendedCopywriter: '脆甜多汁，越嚼越香' }),
    goods(1012, '烟台红富士苹果 5斤装', [36.9, 30.8, 26.5], 420, 1, { subCategoryId: 14 }),
    goods(1013, '汉源红富士苹果 5斤装', [36.9, 31, 27], 60, 1, { subCategoryId: 14 }),
    goods(1014, '陕西秦冠苹果 5斤装', [28.8, 24, 20.5], 333, 1, { subCategoryId: 14 }),
    goods(1015, '砀山酥梨 5斤装', [29.9, 25, 21.5], 720, 1, { subCategoryId: 14 }),
    goods(1016, '库尔勒香梨 6斤装', [58, 48.5, 42], 190, 1, { subCategoryId: 14, recommendedCopywriter: '皮薄渣少，一口都是水' }),
    goods(1017, '秭归伦晚脐橙 大果 10斤装', [55.8, 46.5, 40], null, 1, { subCategoryId: 15, tagCategoryIds: fromTheFarm, recommendedCopywriter: '树上过冬，化渣多汁' }),
    goods(1018, '金太阳杏 5斤装', [48, 40, 34.5], 120, 1, { subCategoryId: 11, saleFlag: 0 }),
    goods(1019, '四川翠冠梨 5斤装', [39.8, 33.2, 28.6], 300, 1, {
      subCategoryId: 14, saleFlag: 0, estimatedShelfTime: moment(7, '10:00'), recommendedCopywriter: '清甜无渣，冰一冰更解暑',
    }),
    goods(1020, '南非红心西柚 4个装', [46, 38.5, 33], 260, 1, { subCategoryId: 15 }),
    goods(1021, '安岳柠檬 12枚', [26.8, 22.5, 19], 480, 1, { subCategoryId: 15, recommendedCopywriter: '切片泡水，满屋清香' }),
    goods(1022, '智利绿奇异果 30枚装', [48, 40, 34], 205, 1, { subCategoryId: 12 }),
    goods(1023, '澳洲蜜柑 5斤装', [88, 73.5, 64], 0, 1, {
      subCategoryId: 15, estimatedShelfTime: moment(1, '10:00'), preStock: 300,
      recommendedCopywriter: `入口即化，${monthAndDay(day(1))}开售`, cornerMarkCopywriter: '预售',
    }),

    // 热带水果
    goods(1101, '海南贵妃芒果 树上熟透 净重8.5斤', [59.9, 49.8, 42], 0, 2, { subCategoryId: 21, replenishmentDate: day(2) }),
    goods(1102, '台农小芒果 5斤装', [35, 29, 25], 410, 2, { subCategoryId: 21, recommendedCopywriter: '核小肉厚，香甜无丝' }),
    goods(1103, '云南香蕉 5斤装', [15.9, 13, 11], 2000, 2, { subCategoryId: 22, giveLoves: '早餐一根，元气满满' }),
    goods(1104, '徐闻菠萝 2个装', [28.8, 24, 20.5], 175, 2, { subCategoryId: 22 }),
    goods(1105, '海南椰青 4个装', [45, 37.5, 32], 96, 2, { subCategoryId: 23 }),
    goods(1106, '秘鲁牛油果 6枚', [39.9, 33.2, 28.5], 140, 2, { subCategoryId: 23, deductionPercentage: 0.1 }),

    // 瓜类
    goods(1201, '大兴麒麟西瓜 沙瓤脆甜 单果8斤以上', [49.9, 42.5, 36.5], 1204, 3, {
      freight: 'heavy', logisticsLeastPieces: 100,
      recommendedCopywriter: '现摘现发，坏了包赔',
    }),
    goods(1202, '新疆西州蜜哈密瓜 2个装', [56, 46.8, 40.5], 230, 3, { freight: 'heavy', logisticsLeastPieces: 50, recommendedCopywriter: '肉厚脆甜，一刀两半' }),
    goods(1203, '山东羊角蜜甜瓜 5斤装', [32.9, 27.5, 23.8], 385, 3, { recommendedCopywriter: '酥脆爆汁，连籽都甜' }),

    // 蔬菜
    goods(1301, '普罗旺斯西红柿 5斤装', [19.9, 16.5, 14], 860, 4, { subCategoryId: 41 }),
    goods(1302, '云南水果玉米 10根装', [24.8, 20.6, 17.8], 540, 4, { subCategoryId: 42, giveLoves: '现掰现煮，甜到芯里', recommendedCopywriter: '现掰现发，生吃也甜' }),
    goods(1303, '迷你小黄瓜 3斤装', [18.9, 15.8, 13.5], 310, 4, { subCategoryId: 41, placeLeastPieces: 2, placeIncrType: '1' }),
    goods(1304, '恩施小土豆 5斤装', [16.8, 14, 12], 990, 4, { subCategoryId: 42 }),
    goods(1305, '六鳌蜜薯 红薯 5斤装', [22.9, 19, 16.5], 450, 4, { subCategoryId: 42, recommendedCopywriter: '烤着流蜜，粉糯不噎' }),
    goods(1306, '有机西兰花 2斤装', [17.5, 14.6, 12.5], 85, 4, { subCategoryId: 43 }),

    // 禽蛋肉类
    goods(1401, '散养土鸡蛋 30枚', [29.9, 25, 21.8], 700, 5, { giveLoves: '林下散养，当天鲜蛋', recommendedCopywriter: '当天拣蛋，蛋黄圆润' }),
    goods(1402, '盐池滩羊肉 2斤装', [128, 106, 92], 45, 5, { ...frozen, deductionPercentage: 0.3 }),

    // 水产海鲜
    goods(1601, '舟山带鱼段 3斤装', [69, 57.5, 49.5], 160, 8, frozen),

    // 礼盒专区
    goods(1501, '四季鲜果礼盒 6种水果', [168, 140, 122], 30, 6, { saleFlag: 0, showFlag: 0 }),
    goods(1502, 'rozi专区 会员番茄礼包 3斤装', [9.9, 9.9, 9.9], 500, 6, { roziZone: true, countNum: 0, shareNum: 0 }),
    goods(4001, '夏至鲜果礼盒 组合装', [195, 163, 141.5], 80, 6, {
      ...frozen, goodsType: 4, parts: [1001, 1008, 1022], tagCategoryIds: [601, 602], goodsSpecifications: '水蜜桃、葡萄、奇异果各一份',
    }),

    // several specs: the goods itself holds no stock
    goods(2001, '秭归夏橙 多规格', [32, 26.8, 23], null, 1, { goodsType: 2, subCategoryId: 15 }),
    goods(2011, '秭归夏橙 5斤装', [32, 26.8, 23], 0, 1, { subCategoryId: 15, goodsCategorySpecId: 2001, goodsCategorySpecAlias: '5斤装' }),
    goods(2012, '秭归夏橙 10斤装', [52, 43.5, 37.5], 166, 1, { subCategoryId: 15, goodsCategorySpecId: 2001, goodsCategorySpecAlias: '10斤装' }),
    goods(2013, '秭归夏橙 礼盒装', [88, 73.5, 64], 20, 1, {
      subCategoryId: 15, goodsCategorySpecId: 2001, goodsCategorySpecAlias: '礼盒装', saleFlag: 0,
    }),

    // week by week
    goods(3001, '每周鲜果 脆甜苹果香梨 4周装', [199, 166, 144], 60, 1, { goodsTypeNew: 1, deliveries: 4, subCategoryId: 14, goodsSpecifications: '每周一箱，共4周' }),
    goods(3002, '水果拼箱 苹果加香梨 6斤装', [62, 52, 45], 240, 1, {
      subCategoryId: 14,
      goodsSubDS: [{ id: 1, goodsId: 3002, subName: '红富士苹果', ratio: 60 }, { id: 2, goodsId: 3002, subName: '库尔勒香梨', ratio: 40 }],
    }),

    // Velmo国际
    goods(5001, '美国西北车厘子 9.5R大果 5斤装', [269, 225, 196], 40, 7, { ...frozen, vmInternationalGoodsFlag: true, countNum: 0 }),
    goods(5002, '新西兰金奇异果 12枚', [108, 90, 78], 75, 7, { vmInternationalGoodsFlag: true, countNum: 0 }),
  ]
}

/** What the platform recommends on each day of the week, Sunday first. */
export const hotGoods = [[1008, 1021, 1006], [1017, 1102, 1016], [1401, 1022, 1104], [1001, 1008, 1201], [1009, 1023, 1202], [1305, 1001, 1011], [1203, 1002, 1302]]
