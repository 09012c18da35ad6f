/** Shops without a story: [distributor, first id, names]. */
export const shops: [parentId: number, firstId: number, names: string][] = [
  [10000002, 10000101, `阿芳果园 老高水果 甜心果铺 吴姐鲜果 王桂芬 江南果事 刘小燕 东门水果摊 余杭陈大姐 橙子姑娘 李玉梅 绿野果蔬 孙家鲜果
    小马哥水果 果然新鲜 杨丽华 良渚果屋 赵淑珍 西溪果香 徐大伯菜园 钱塘鲜果汇 胡春梅 果小妹 郭建军 朱记果品 四季果坊
    瓶窑果园小店 高秀英 桔子洲头 梁家果蔬 晨露鲜果 何师傅水果`],
  [10000008, 10000201, '马玉兰 虎丘鲜果 苏果人家 罗小军 梁溪果铺 宋桂花 太湖边的果园 谢晓明'],
  [10000301, 10000311, '崂山果农老邓 彭桂英 海边的樱桃 萧萧果业'],
  [10000302, 10000321, '锦里鲜果 贾大姐 川西果园 付小蓉 龙泉桃子妹'],
  [10000303, 10000331, '荔湾果栏 叶子水果 苏珊鲜果 阮婶'],
]

/** They sell a lot, to customers who pay in their shops. Each was brought in by the one before: it takes both to become a distributor. */
export const goodSellers = [10000104, 10000118, 10000106, 10000112, 10000102, 10000119]

/** Most of them are on the way to it. */
export const climbers: Partial<Record<number, string>> = {
  10000102: 'has met a sales task since yesterday, and begins with the promotion courses',
  10000104: 'has finished the promotion courses and may sit the exam',
  10000112: 'has promotion courses to finish before the exam',
  10000118: 'was refused the promotion and may apply again',
  10000106: 'has applied for the promotion, which is under review',
}

/** Some are interns: in how many days their card ends, a year after they joined, and at what time that was. */
export const interns: Partial<Record<number, [days: number, time: string]>> = {
  10000121: [14, '09:30'],
  10000122: [-6, '15:10'],
  10000123: [146, '18:00'],
}

export const otherDistributors: [id: number, name: string, realName: string][] = [
  [10000301, '胶东鲜果联盟', '于海涛'],
  [10000302, '蜀果行', '邹敏'],
  [10000303, '岭南果业', '梁志成'],
]

/** Further ones, each with a few faithful customers of their own: without them a ranking of the country would be short. */
export const farDistributors: [id: number, name: string, realName: string][] = [
  [10000305, '津门鲜果', '赵国强'],
  [10000306, '关中果业', '杨丽'],
  [10000307, '楚天果行', '熊志刚'],
  [10000308, '湘江鲜果汇', '谭玉梅'],
  [10000309, '闽南果园', '陈志明'],
  [10000310, '滇池果业', '段春燕'],
]

/** A distributor whose team and customers are there to be analysed: some busy, some quiet, some new. */
export const teamLeader = 10000304
export const team = `庐州鲜果 三河果铺 巢湖果园 方小梅 包河水果站 李大姐鲜果 滨湖果屋 蜀山果品 许家水果 肥西果篮 汪桂兰 长丰草莓妹 四牌楼水果
  陶师傅果摊 逍遥津果事 姚玉珍 瑶海鲜果汇 庐江果农老夏 万家果蔬 天鹅湖果铺 钱小凤 紫蓬山果园 霍山果子 宣州果品 黄山脚下的果园`.split(/\s+/)
