// What members advertise goods with: a group of goods, the labels of its materials, and the materials themselves, newest
// first. A material is its maker, its pictures and its text. Makers: "v" an official account, else the end of a member's id.

export interface GroupRow {
  name: string
  /** draws the pictures */
  produce: string
  goodsIds: number[]
  labels: string[]
  materials: [maker: string, pictures: number | 'video', text: string, alsoIn?: string][]
}

export const labelCategories: Record<string, string[]> = {
  水果: ['当季鲜果', '瓜类', '葡萄', '进口'],
  礼盒: ['送礼', '夏至'],
  好评: ['晒单', '回头客'],
  产地: ['产地直发', '采摘现场'],
}

export const groupRows: GroupRow[] = [
  {
    name: '阳山水蜜桃', produce: '阳山水蜜桃', goodsIds: [1001], labels: ['当季鲜果', '产地直发'],
    materials: [
      ['v', 3, '阳山水蜜桃今早头一筐到仓！\n单果半斤以上，皮薄汁多，一撕就开。\n今天下单，明早发车，坏果包赔。\n图片和文字都可以直接发朋友圈。'],
      ['2', 1, '桃子到家先别急着放冰箱，室温放一天，香味满屋。'],
      ['v', 'video', '凌晨四点的阳山桃园，摘下来两小时就进冷库。'],
      ['4', 4, '邻居说去年的桃子还记得味道，今年第一批已经帮她留好了。'],
    ],
  },
  {
    name: '大兴麒麟西瓜', produce: '麒麟西瓜', goodsIds: [1201], labels: ['瓜类', '产地直发'],
    materials: [
      ['4', 1, '昨晚客人开的瓜，刀一碰就裂，沙瓤一直红到边。一家四口一顿吃完，今天又来订两个。大兴麒麟瓜，单果8斤以上，冰一个小时最好吃。要的邻居群里接龙，明天上午统一送到小区门口，搬不动的我送上楼。周末人多，早点订。'],
      ['v', 9, '一个瓜九张图，发朋友圈刚刚好。'],
      ['8', 2, '庞各庄的瓜农老李，种了三十年西瓜，不甜不摘。'],
    ],
  },
  {
    name: '阳光玫瑰葡萄', produce: '阳光玫瑰', goodsIds: [1008], labels: ['葡萄', '当季鲜果'],
    materials: [
      ['v', 3, '颗颗带霜，玫瑰香气。冷链到家，打开就能吃。'],
      ['2', 2, '孩子一口气吃了半串，皮都不吐。'],
      ['8', 1, '云南阳光玫瑰，糖度18以上，三斤装刚好一家人。'],
    ],
  },
  {
    name: '夏黑葡萄', produce: '葡萄', goodsIds: [1009], labels: ['葡萄'],
    materials: [
      ['v', 1, '明天主推：夏黑葡萄，无籽多汁，孩子爱吃。今晚先预告！'],
      ['4', 3, '无籽的才省心，老人孩子都能吃。'],
    ],
  },
  {
    name: '澳洲蜜柑', produce: '柑橘', goodsIds: [1023], labels: ['当季鲜果'],
    materials: [['v', 2, '澳洲蜜柑，入口即化，明天上午十点开售，今天就能预订。']],
  },
  {
    name: '秭归夏橙', produce: '橙', goodsIds: [2001], labels: ['当季鲜果', '回头客'],
    materials: [
      ['v', 2, '五斤、十斤、礼盒装，一样的甜，按家里人口选。'],
      ['2', 1, '回头客第三箱了，榨汁直接吃都行。'],
    ],
  },
  {
    name: '夏至鲜果礼盒', produce: '礼盒', goodsIds: [4001], labels: ['送礼', '夏至'],
    materials: [
      ['v', 4, '夏至礼盒：水蜜桃、葡萄、奇异果各一份，送客户送长辈都体面。'],
      ['8', 1, '公司订了二十盒，手写卡片也一起放进去了。'],
    ],
  },
  {
    name: '美国车厘子', produce: '车厘子', goodsIds: [5001], labels: ['进口'],
    materials: [['v', 3, '9.5R大果车厘子，保税仓直发，清关凭证都在箱子里。']],
  },
  {
    name: '夏日鲜果', produce: '水蜜桃', goodsIds: [1001, 2001, 4001, 5001], labels: ['当季鲜果', '晒单'],
    materials: [
      ['v', 3, '一图看懂这周吃什么：桃子、橙子、礼盒、车厘子，想吃哪样点“导入订单”。'],
      ['2', 2, '昨天的到货合影，每一箱都拆开看过才发。', '夏至鲜果礼盒'],
      ['4', 1, '下雨天不想出门？水果送到门口。'],
    ],
  },
]

/** What one publisher has that isn't published: drafts ("0"), waiting ("1"), rejected ("2"). */
export const unpublished: [status: '0' | '1' | '2', group: string, pictures: number, text: string, remarks: string][] = [
  ['1', '阳光玫瑰葡萄', 2, '刚到的阳光玫瑰，今天下单送冰袋。', ''],
  ['2', '阳山水蜜桃', 1, '全网最低价的水蜜桃，错过等一年！', '文案里有“全网最低价”，属于绝对化用语，请改掉后重新提交。另外第一张图片比较模糊，看不清桃子的大小，请换一张清楚的。'],
  ['0', '夏日鲜果', 3, '周末水果清单（还没写完）', ''],
]
