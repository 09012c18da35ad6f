import { visitor, webPage, type Answers } from './answer'

/** Where the journal stands in this world; replies name its true address. */
export const journal = 'https://journal.example/velmora/'

const articles: Record<string, [title: string, ...paragraphs: string[]]> = {
  peach: ['桃子怎么放得久', '硬桃放在阴凉通风处，两三天会变软、变甜。', '软了再放进冰箱冷藏，两天内吃完。', '吃之前再洗，沾了水的桃子容易坏。'],
  promotion: ['地推怎么做', '选在小区门口或菜场旁，傍晚人最多。', '切好的水果当场试吃，旁边放上价格和二维码。', '当天就把顾客的订单导入，第二天发出。'],
  2023: ['2023年度大事件', '3月，产地直发新增云南蓝莓。', '6月，阳山水蜜桃第一次全程冷链发出。', '11月，秭归脐橙开园，当周发出。'],
}

/** The platform's journal: pages in the web that the app only links to. */
export const journalPages: Answers = {
  'GET journal/*': visitor(({ context }) => {
    const [title, ...paragraphs] = articles[context.req.path.split('/').at(-1)!] ?? []
    if (title) return webPage(title, paragraphs.map((text) => `<p>${text}</p>`).join(''))
    return webPage('Velmora期刊', Object.entries(articles).map(([name, [title]]) => `<p><a href="${name}">${title}</a></p>`).join(''))
  }),
}
