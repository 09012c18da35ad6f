/** Where things grow, by a word of their name; the first row that fits counts. */
const origins: [words: RegExp, place: string][] = [
  [/鲜果礼盒|每周|拼箱/, '各产地见箱内说明'], [/阳山/, '江苏无锡阳山镇'], [/周至/, '陕西西安周至县'], [/蒙阴/, '山东临沂蒙阴县'], [/赣南/, '江西赣州信丰县'], [/丹东/, '辽宁丹东东港市'], [/丹棱/, '四川眉山丹棱县'], [/云南.*蓝莓/, '云南玉溪澄江市'], [/云南.*葡萄/, '云南红河蒙自市'], [/云南.*香蕉/, '云南西双版纳勐腊县'],
  [/秘鲁/, '秘鲁拉利伯塔德大区'], [/云南.*玉米/, '云南德宏芒市'], [/烟台.*樱桃/, '山东烟台福山区'], [/烟台/, '山东烟台栖霞市'], [/大连/, '辽宁大连金州区'],
  [/会泽/, '云南曲靖会泽县'], [/砀山/, '安徽宿州砀山县'], [/吊干杏/, '新疆伊犁霍城县'], [/西州蜜/, '新疆吐鲁番鄯善县'], [/库尔勒|香梨/, '新疆巴音郭楞库尔勒市'],
  [/夏黑/, '浙江嘉兴海宁市'], [/巨峰/, '云南红河弥勒市'], [/洛川/, '陕西延安洛川县'], [/秦冠/, '陕西渭南白水县'], [/秭归/, '湖北宜昌秭归县'],
  [/金太阳/, '山东枣庄山亭区'], [/翠冠/, '四川成都新津区'], [/南非/, '南非林波波省'], [/安岳/, '四川资阳安岳县'], [/智利/, '智利马乌莱大区'],
  [/澳洲/, '澳大利亚维多利亚州'], [/贵妃芒/, '海南三亚崖州区'], [/台农/, '海南东方市'], [/徐闻/, '广东湛江徐闻县'], [/椰青/, '海南文昌市'],
  [/大兴/, '北京大兴庞各庄镇'], [/羊角蜜/, '山东聊城莘县'], [/西红柿|番茄|黄瓜/, '山东潍坊寿光市'], [/恩施/, '湖北恩施利川市'], [/六鳌/, '福建漳州漳浦县六鳌镇'],
  [/西兰花/, '甘肃兰州榆中县'], [/土鸡蛋/, '安徽六安金寨县'], [/盐池/, '宁夏吴忠盐池县'], [/美国西北/, '美国华盛顿州'], [/新西兰/, '新西兰丰盛湾'],
]

/** Which supplier stands nearest; what comes over the sea lands where the third one is. */
const nearest: [places: RegExp, supplierId: number][] = [
  [/^(江苏|浙江|安徽|福建)/, 1], [/^(云南|海南|广东)/, 2], [/^(北京|宁夏|甘肃)/, 4], [/^(四川|陕西|湖北|新疆)/, 5],
]
export const supplierAt = (place: string) => nearest.find(([places]) => places.test(place))?.[1] ?? 3

/** How fresh things are when they are sold, how they keep, and how they are packed; the last row fits whatever else there is. */
const habits: [words: RegExp, fresh: string, keeps: string, packing: string][] = [
  [/蛋/, '林下散养，当天拣蛋，当天发出', '常温30天', '蛋托加纸箱'],
  [/羊肉/, '现宰速冻，冷链发出', '冷冻6个月', '真空袋加泡沫箱'],
  [/苹果|香梨|酥梨|柠檬/, '产地冷库恒温保鲜，现选现发', '冷藏30天', '纸箱加泡沫网套'],
  [/薯|土豆/, '地窖存放，现选现发', '阴凉处20天', '纸箱加透气袋'],
  [/车厘子|奇异果|澳洲|南非|秘鲁/, '原箱冷链进口，到港现发', '冷藏7天', '原箱加冰袋'],
  [/香蕉|芒果|菠萝/, '八成熟采摘，当天发出', '常温5天，不要冷藏', '纸箱加珍珠棉'],
  [/(?<!黄)瓜|椰/, '当天采摘，当天发出', '常温7天', '加厚纸箱'],
  [/./, '当天采摘，当天发出', '冷藏7天', '纸箱加泡沫网套'],
]
export function habitsOf(goodsName: string) {
  const [, fresh, keeps, packing] = habits.find(([words]) => words.test(goodsName))!
  return { fresh, keeps, packing }
}

/** What a box of several kinds says: each has its own. */
export const originOf = (goodsName: string) => origins.find(([words]) => words.test(goodsName))?.[1] ?? '各产地见箱内说明'
