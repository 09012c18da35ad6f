export type Hue = 'red' | 'orange' | 'yellow' | 'green' | 'violet' | 'other'

/** How the pieces lie: two of them, a small heap, or one that fills the picture. */
export type Heap = 'two' | 'small' | 'one'

export interface Produce {
  icon: string
  hue: Hue
  heap: Heap
}

/** the violet ones in another colour */
export const greenGrapes = 'green-grapes'

/** Words of a name, and what is drawn for them. The first row that fits counts, so "樱桃" and "猕猴桃" stand before "桃". */
const kinds: [words: string, icon: string, hue: Hue, heap?: Heap][] = [
  ['红包|现金', 'red-envelope', 'red', 'one'],
  ['奖杯', 'trophy', 'yellow', 'one'],
  ['幼苗', 'seedling', 'green', 'one'],
  ['草莓', 'strawberry', 'red', 'small'],
  ['番茄|西红柿|圣女果', 'tomato', 'red', 'small'],
  ['樱桃|车厘子', 'cherries', 'red', 'one'],
  ['猕猴桃|奇异果', 'kiwi-fruit', 'green'],
  ['核桃|板栗|栗子', 'chestnut', 'other', 'small'],
  ['青苹果', 'green-apple', 'green'],
  ['苹果|嘎啦|富士', 'red-apple', 'red'],
  ['蓝莓', 'blueberries', 'violet'],
  ['阳光玫瑰|青提', greenGrapes, 'green'],
  ['葡萄|提子', 'grapes', 'violet'],
  ['西瓜', 'watermelon', 'green', 'one'],
  ['甜瓜|哈密瓜|蜜瓜|香瓜', 'melon', 'green'],
  ['黄瓜', 'cucumber', 'green'],
  ['香蕉|芭蕉', 'banana', 'yellow', 'one'],
  ['菠萝|凤梨', 'pineapple', 'yellow', 'one'],
  ['芒果', 'mango', 'yellow'],
  ['柠檬', 'lemon', 'yellow'],
  ['橙|桔|橘|柑|柚', 'tangerine', 'orange'],
  ['梨', 'pear', 'green'],
  ['桃|杏', 'peach', 'orange'],
  ['椰', 'coconut', 'other'],
  ['牛油果', 'avocado', 'green'],
  ['橄榄', 'olive', 'green'],
  ['玉米', 'ear-of-corn', 'yellow', 'one'],
  ['胡萝卜', 'carrot', 'orange'],
  ['红薯|蜜薯|地瓜|番薯', 'roasted-sweet-potato', 'orange'],
  ['土豆|马铃薯', 'potato', 'other'],
  ['西兰花|花菜', 'broccoli', 'green'],
  ['茄子', 'eggplant', 'violet'],
  ['彩椒|甜椒', 'bell-pepper', 'green'],
  ['辣椒', 'hot-pepper', 'red'],
  ['洋葱', 'onion', 'yellow'],
  ['蒜', 'garlic', 'other'],
  ['姜', 'ginger-root', 'other'],
  ['豌豆|毛豆', 'pea-pod', 'green'],
  ['花生', 'peanuts', 'other'],
  ['菇|菌', 'brown-mushroom', 'other'],
  ['蛋糕', 'shortcake', 'red'],
  ['蛋', 'egg', 'orange', 'small'],
  ['菜|叶', 'leafy-green', 'green', 'one'],
  ['虾', 'shrimp', 'orange'],
  ['鱼', 'fish', 'violet'],
  ['鸡|鸭|鹅', 'poultry-leg', 'orange'],
  ['牛奶|鲜奶|酸奶', 'glass-of-milk', 'violet'],
  ['牛|羊|猪|肉', 'cut-of-meat', 'red'],
  ['蜂蜜|蜜', 'honey-pot', 'yellow'],
  ['米', 'sheaf-of-rice', 'yellow', 'one'],
  ['面包|吐司', 'bread', 'orange'],
  ['茶', 'teacup-without-handle', 'green'],
  ['月饼', 'moon-cake', 'orange'],
  ['礼盒|礼品|礼包|礼篮|组合', 'wrapped-gift', 'red', 'one'],
  // what courses are about
  ['课本', 'books', 'orange', 'one'],
  ['喇叭', 'megaphone', 'red', 'one'],
  ['图表', 'bar-chart', 'green', 'one'],
  ['灯泡', 'light-bulb', 'yellow', 'one'],
  ['气泡', 'speech-balloon', 'violet', 'one'],
  ['毕业帽', 'graduation-cap', 'violet', 'one'],
]

const rows = kinds.map(([words, icon, hue, heap = 'two']) => ({ words: new RegExp(words), icon, hue, heap }))

export const parcel: Produce = { icon: 'package', hue: 'other', heap: 'two' }
export const leaf: Produce = { icon: 'leafy-green', hue: 'other', heap: 'one' }

/** What a name such as "阳山水蜜桃 12枚" shows; nothing where it names no produce. */
export const produceIn = (name: string): Produce | undefined => rows.find((row) => row.words.test(name))

/** Nothing in it: stands in empty lists. */
export const basket = 'basket'

export const icons = [...new Set([...rows.map((row) => row.icon), parcel.icon, basket, 'person-light', 'woman-farmer-light', 'credit-card', 'identification-card', 'pickup-truck', 'houses', 'deciduous-tree', 'light-bulb', 'party-popper', 'delivery-truck', 'locked', 'clipboard', 'seedling', 'package', 'waving-hand', 'zzz', 'sun-with-face', 'pot-of-food', 'hammer-and-wrench'])]
