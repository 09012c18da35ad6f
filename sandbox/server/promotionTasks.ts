import { dayFrom, dayOf } from '../world/calendar'
import { bankOf } from '../world/money/cards'
import { people } from '../world/people'
import { isSameNumber } from '../world/people/identity'
import { picture, pictureServer } from '../world/pictures'
import { promotionTasks } from '../world/promotionTasks'
import { uploads } from '../world/uploads'
import { Refusal, type Answers } from './answer'
import { pathOf } from './uploads'

const sum = (values: number[]) => values.reduce((all, one) => all + one, 0)

export const promotionCalls: Answers = {
  'GET /api/bank/promotionAccount/exist': ({ world, peopleId }) => promotionTasks(world).accounts.has(peopleId),
  'GET /api/bank/promotionAccount': ({ world, peopleId }) => promotionTasks(world).accounts.get(peopleId) ?? null,
  async 'POST /api/bank/promotionAccount/update'({ world, peopleId, context }) {
    const { realName, idNo, phone, accountNo, accountBankNo, bankName, frontId, reverseId } = (await context.req.parseBody()) as Record<string, string>
    if (promotionTasks(world).accounts.has(peopleId) && world.now().getDate() >= 26) throw new Refusal('E001', '当前时间段不允许换卡')
    const { identity } = people(world).get(peopleId)
    if (identity && (identity.realName !== realName || !isSameNumber(identity.idNo, idNo))) throw new Refusal('E001', '姓名与身份证号不一致')
    if (bankOf(accountNo ?? '')?.bankName !== bankName) throw new Refusal('E001', '银行卡与开户银行不一致')
    if (pathOf(world, frontId)?.fileType !== '81' || pathOf(world, reverseId)?.fileType !== '83') throw new Refusal('E001', '请上传身份证照片')
    promotionTasks(world).accounts.set(peopleId, { realName: realName!, idNo: idNo!, phone: phone!, accountNo: accountNo!, bankName: bankName!, bankBranchName: accountBankNo! })
  },
  /** nobody looks at the photo here: it shows the member's own card, unless the file says "blurred" */
  'GET /api/user/recognizeIdcard'({ world, peopleId, query }) {
    const photo = uploads(world).get((query.url ?? '').replace(/^.*\/servers\/pictures\//, '').replace(pictureServer, ''))
    const { identity } = people(world).get(peopleId)
    if (!photo || !identity || new TextDecoder().decode(photo.bytes).includes('blurred')) throw new Refusal('E001', '未识别到身份证信息，请重新拍摄')
    return { name: identity.realName, idNumber: identity.idNo }
  },

  'GET /api/promotion/taskTodoNum'({ world, peopleId }) {
    const month = dayOf(dayFrom(world, -world.now().getDate())).slice(0, 7)
    return promotionTasks(world).leftFor(peopleId, month).toString()
  },
  'GET /api/promotion/level'({ world, peopleId, query: { month = '' } }) {
    const { growth, reached, gears, accounts } = promotionTasks(world)
    return { growthValue: growth(peopleId, month), level: String(reached(peopleId, month) || ''), cardNo: accounts.get(peopleId)?.accountNo.replace(/\d{4}(?=\d)/g, '$& ') ?? null, levelList: gears }
  },
  'GET /api/promotion/task'({ world, peopleId, query: { month = '', level } }) {
    const { tasks, mostTasks } = promotionTasks(world)
    const all = tasks(peopleId, month, Number(level))
    const done = all.filter((one) => one.taskStatus === 7)
    return {
      totalNum: all.length, todoNum: mostTasks, totalBonus: sum(all.slice(0, mostTasks).map((one) => one.taskBonus)), doneNum: all.filter((one) => [2, 4, 7].includes(one.taskStatus)).length, bonus: String(sum(done.map((one) => one.taskBonus))),
      taskList: all,
    }
  },
  'GET /api/promotion/taskDetails'({ world, peopleId, query }) {
    const { find, tasks } = promotionTasks(world)
    const { month, gear, index } = find(peopleId, query.taskId)
    const { work, ...task } = tasks(peopleId, month, gear)[index]!
    return { ...task, taskText: work?.taskText ?? null, taskUrlList: work?.pictures.map((id) => ({ id, filePath: picture(pathOf(world, id)!.filePath) })) ?? null }
  },
  'POST /api/promotion/taskSave'({ world, peopleId, body }) {
    const { taskId, taskText, taskUrlIdList } = body as { taskId: string; taskText: string; taskUrlIdList: number[] }
    if (!promotionTasks(world).accounts.has(peopleId)) throw new Refusal('E001', '需要认证身份信息，才能领取任务奖励')
    if (taskUrlIdList.some((id) => pathOf(world, id)?.fileType !== '82')) throw new Refusal('E001', '图片不存在')
    promotionTasks(world).submit(peopleId, taskId, taskText, taskUrlIdList)
  },
  'POST /api/promotion/taskRevoke': ({ world, peopleId, body }) => promotionTasks(world).revoke(peopleId, (body as { peopleTaskListId: string }).peopleTaskListId),
  'GET /api/promotion/ruleDescription': () =>
    '<p>一、每月按成长值解锁档位，档位越高，任务奖励越高。</p><p>二、每档四项任务，任选三项，可在次月24日前完成，每项任务重做机会只有一次。</p><p>三、审核通过的奖励，于次月月底前发放至认证的银行卡。</p>',
}
