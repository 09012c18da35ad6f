import { produceIn, type Hue } from './produce'

const looks = {
  woman: ['woman-light', 'woman-office-worker-light', 'woman-farmer-light', 'woman-raising-hand-light', 'woman-cook-light'],
  man: ['man-light', 'boy-light', 'man-farmer-light', 'man-raising-hand-light', 'man-cook-light'],
  grandmother: ['old-woman-light', 'woman-white-hair-light'],
  grandfather: ['old-man-light', 'man-white-hair-light'],
}
/** Who knows no name gets one of these. */
const anybody = [...looks.woman, ...looks.man]
export const faceIcons = Object.values(looks).flat()

/** What a shop has in place of a face. */
const signs = ['橙', '草莓', '西瓜', '樱桃', '柠檬', '水蜜桃', '苹果', '葡萄']

/** The first row that fits counts; a given name tells by its last characters. */
const clues: [words: RegExp, kind: keyof typeof looks][] = [
  [/阿婆|奶奶/, 'grandmother'],
  [/大伯|老邓|老夏|爷爷/, 'grandfather'],
  [/[姐妹姨婶嫂妈]|姑娘|姑妈|阿芳|叶子|苏珊|ANNA/, 'woman'],
  [/师傅|老高|小马哥|[哥叔]|阿明|选品官/, 'man'],
]
const women = /[兰芳芬燕梅英花娟丽玉秀桂珍婷雪慧敏佳洁甜霞红萍琴静玲蓉淑芸珊怡美雨夏凤]$/
const men = /[军伟强磊文平涛勇杰刚峰明成国康庆志生远林陈]$/

/** The face, or the shop's sign, that suits a name such as "张秀兰" or "江南果事". */
export function faceOf(name: string, id: number): { icon: string; hue: Hue } {
  const hues: Hue[] = ['orange', 'yellow', 'red', 'green', 'violet']
  const isPerson = /^[\p{Script=Han}]{2,3}$/u.test(name) && !/[果蔬]/.test(name)
  const kind = clues.find(([words]) => words.test(name))?.[1] ?? (isPerson && women.test(name) ? 'woman' : isPerson && men.test(name) ? 'man' : undefined)
  if (!kind && /[果蔬菜桃橙桔]/.test(name)) return produceIn(/樱桃|草莓|[桃橙桔]/.exec(name)?.[0] ?? signs[id % signs.length]!)!
  const icons = kind ? looks[kind] : anybody
  return { icon: icons[id % icons.length]!, hue: hues[id % hues.length]! }
}
