import type { Id } from '@/core/values/record'
import { imageUrl, secured } from '@/core/servers/settings'
import { activityPoster, posterDay } from '@/ui/share/activityPoster'
import { getLinkCode, siteLink } from '@/ui/share/api'
import type { PosterLayer } from '@/ui/share/drawPoster'
import type { ExamSummary, OwnRanking, QuizQuestion, RankedPlayer, TestPaper } from './api'
import { posterRows, type PosterRow } from './ranking/posterRows'
import { findSharer, quizLink } from './sharer'
import { formatSeconds } from './time'

const fonts = { myFont: imageUrl('newIcon/lottery/zihun.ttf') }
const twoFonts = { ...fonts, myFont1: imageUrl('newIcon/lottery/zihun1.ttf') }
const gold = ['#FFA41F', '#FFC109'] as const

type Point = readonly [number, number]
const picture = (file: string, at: Point, size: Point): PosterLayer => ({ picture: imageUrl(`newIcon/${file}.png`), at, size })
const headline = (words: string, at: Point, size = 52, color = '#FEF75B'): PosterLayer => ({ words, at, color, font: `${size}px myFont, sans-serif` })
const words = (text: string, at: Point, size: number, color = '#333333'): PosterLayer => ({ words: text, at, color, font: `${size}px Arial, sans-serif` })
/** where words begin that stand in the middle, each letter taken as so wide */
const middle = (text: string, width: number) => (620 - width * text.length) / 2

/** When the quiz takes place; only the days count. */
export interface Period {
  startTime: string
  endTime: string
}
const inWords = ({ startTime, endTime }: Period) => `${posterDay(startTime)}-${posterDay(endTime)}`
const codeOf = async (activityId: Id) => getLinkCode(quizLink(activityId, await findSharer(activityId)))

/** Invites to a quiz with its own picture. */
export const invitation = async (activityId: Id, shareImageUrl: string, period: Period) =>
  activityPoster({
    code: await codeOf(activityId), period: inWords(period), colors: gold,
    above: [{ picture: secured(shareImageUrl), at: [0, -7], size: [620, 867], cover: true }],
  })

const cut = (text: string, most: number) => (text.length > most ? `${text.slice(0, most)}...` : text)
const firstTen = (text: string) => cut(text, 10)
/** Grey pills with the options, one below the other; more than four share the room of four. */
function pills(options: string[], top: number, step: number, height: number, baseline: number): PosterLayer[] {
  const room = Math.min(1, 4 / options.length)
  return options.flatMap((option, i) => {
    const at = top + step * room * i
    const lift = (height * (1 - room)) / 2
    const shown = option.length > 16 ? `${option.slice(0, 15)}…` : option
    return [
      { box: [474, height * room], at: [74, at], radius: (height * room) / 2, fill: '#F5F5F5' },
      words(shown, [middle(shown, 28), at + baseline - top - lift], 28),
    ]
  })
}

/** Asks a friend for the answer. */
export async function helpPoster({ id, questionName, list }: QuizQuestion, activityId: Id, period: Period) {
  const sharePeopleId = await findSharer(activityId)
  return activityPoster({
    code: await getLinkCode(siteLink('/helpAnawer', { id, activityId, sharePeopleId })),
    period: inWords(period), colors: ['#F43405', '#FF8717'], fonts,
    above: [
      picture('lottery/answerCenterShare2', [0, 0], [620, 867]),
      headline('求助:这道题太难了， ', [60, 95]),
      headline('快来帮我看看怎么答~', [60, 147]),
      picture('lottery/answerCenterShare5', [32, 187], [556, 532]),
      picture('lottery/yezi', [563, 549], [57, 33]),
      words(firstTen(questionName), [questionName.length > 10 ? 90 : middle(questionName, 42), 248], 42),
      ...pills(list.map(({ optionName, optionValue }) => `${optionName}.${optionValue}`), 300, 100, 80, 348),
      picture('lottery/answerCenterShare3', [0, 696], [206, 171]),
    ],
  })
}

/** Dares others to do the same paper better. */
export async function paperPoster({ score, list: [first] }: TestPaper, { paperName, questionCount, totalScore }: ExamSummary, activityId: Id, period: Period) {
  const name = first?.questionName ?? ''
  return activityPoster({
    code: await codeOf(activityId), period: inWords(period), colors: gold, fonts: twoFonts,
    above: [
      picture('lottery/sharePaper1', [0, 0], [620, 867]),
      headline(`这套卷子我答了${score}分，`, [score.length > 3 ? 20 : 60, 100]),
      headline('看看你能答几分！', [120, 152]),
      picture('lottery/answerCenterShare5', [32, 199], [556, 592]),
      picture('lottery/yezi', [538, 206], [100, 59]),
      words(cut(paperName, 17), [middle(cut(paperName, 17), 27), 245], 30),
      words(`（共${questionCount}小题，60分钟，满分${totalScore}分）`, [105, 292], 26, '#666666'),
      // a long one ends before the score
      words(`1.${firstTen(name)}`, [name.length > 10 ? 98 : middle(name, 30), 349], 32),
      { words: `${score}分`, at: [485, 340], font: '32px myFont1, sans-serif', color: '#E62129' },
      picture('lottery/fenshu', [478, 353], [82, 18]),
      ...pills((first?.questionOptions ?? []).map((option) => `${option.option_name}.${option.option_value}`), 385, 96, 72, 433),
      picture('lottery/answerCenterShare3', [0, 696], [206, 171]),
      picture('lottery/sharePaper2', [511, 727], [109, 140]),
    ],
  })
}

const seals = ['newFirstRank', 'newSecondRank', 'newThirdRank']
/** pixels from the top, for each row of the board */
const heights = [
  { row: 227, seal: 257, digit: 292, face: 251, text: 295, line: 349 },
  { row: 350, seal: 381, digit: 418, face: 380, text: 431, line: 472 },
  { row: 470, seal: 504, digit: 537, face: 498, text: 550, line: 595 },
  { row: 590, seal: 640, digit: 660, face: 620, text: 665 },
]
function boardRow({ player, place, own }: PosterRow): PosterLayer[] {
  const { row, seal, digit, face, text, line } = heights[place]!
  const time = formatSeconds(player.usedTime)
  const ranking = String(player.ranking)
  return [
    ...(own ? [picture('lottery/answerCenterShare4', [22, row], [570, 122])] : []),
    ...(place < 3
      ? [picture(seals[place]!, [40, seal], [50, 63]), words(ranking, [56, digit], 28, '#fff')]
      : [
          { box: [56, 29], at: [43, seal], radius: 14, fill: '#F7B05E' } as const,
          { words: ranking, at: [[65, 60, 55, 50][ranking.length - 1] ?? 45, digit], font: '18px sans-serif', color: '#fff' } as const,
        ]),
    { picture: secured(player.headImageUrl), at: [110, face], size: [74, 74], round: true },
    words([...player.nickName].slice(0, 4).join(''), [200, text], 26),
    words(`最佳记录${time}`, [404 - 24 * (time.length - 2), text], 26),
    ...(line ? [{ box: [544, 1], at: [36, line], fill: '#F3F3F3' } as const] : []),
  ]
}

/** What a member's own time and place are boasted with; what they haven't got is left out. */
function boasts({ usedTime, province, ranking }: Partial<OwnRanking>): PosterLayer[] {
  const time = usedTime === undefined ? '' : `我通关只用了${formatSeconds(usedTime)}，`
  const place = province && ranking ? `排名${province}第${ranking}名，` : ''
  return [headline(time, [middle(time, 38), 78], 44), headline(place, [middle(place, 30), 126], 36, '#fff')]
}

/** The fastest players and the member among them. */
export const rankingPoster = async (players: RankedPlayer[], own: Partial<OwnRanking>, memberId: Id | undefined, activityId: Id, period: Period) =>
  activityPoster({
    code: await codeOf(activityId), period: inWords(period), colors: gold, fonts,
    above: [
      picture('lottery/answerCenterShare2', [0, 0], [620, 867]),
      ...boasts(own),
      headline('你能超越我吗？', [190, 180], 36, '#fff'),
      picture('lottery/answerRank2', [22, 227], [570, 490]),
      picture('lottery/yezi', [538, 206], [68, 40]),
      ...posterRows(players, memberId).flatMap(boardRow),
      picture('lottery/answerCenterShare3', [0, 696], [206, 171]),
    ],
  })
