import type { Sent } from '../../src/core/values/record'
import type { Advice } from '../../src/messages/advice/api'
import type { Feedback } from '../../src/messages/feedback/api'
import { feedback } from '../world/feedback'
import { orders } from '../world/orders'
import { uploads } from '../world/uploads'
import { Refusal, said, type Answers } from './answer'

/** What members report about deliveries, what they complain about and suggest. */
export const feedbackCalls: Answers = {
  'GET /api/trackingFeedback/get'({ world, peopleId, query }): Sent<Feedback> {
    const { id, orderNo, status, kind, words, pictures, answers } = feedback(world).get(peopleId, query.id)
    const { receiverName, receiverPhone, address, goodsImageUrl, goodsName, retailPrice, goodsPieces, parcels } = orders(world).get(peopleId, orderNo)
    return {
      id, feedbackStatus: status, receiverName, receiverPhone, address, goodsImageUrl, goodsName, retailPrice, goodsPieces, orderNos: orderNo,
      trackingNo: parcels.map(({ trackingNo }) => trackingNo).join('\n'), feedbackType: kind, feedbackContent: words, feedbackImgs: pictures.length ? pictures : null,
      feedbackProcess: answers.map(({ by, at, words, pictures }) =>
        ({ processorName: by, processTime: at, processContent: words, feedbackProcessImgs: pictures.length ? pictures : null })),
    }
  },
  'POST /api/trackingFeedback/commitProcess'({ world, peopleId, body }) {
    const { feedbackId, processContent, feedbackProcessImgs } = body as { feedbackId: string; processContent: string; feedbackProcessImgs: string[] }
    const isThere = (address: string) => [...uploads(world).keys()].some((key) => address.endsWith(key))
    if (!processContent || processContent.length > 200 || feedbackProcessImgs.length > 3 || !feedbackProcessImgs.every(isThere)) throw new Refusal('E001', '回复内容不正确')
    feedback(world).answer(feedback(world).get(peopleId, feedbackId), processContent, feedbackProcessImgs)
    return said('回复成功')
  },

  'POST /api/advice/save'({ world, peopleId, body }) {
    const { adviceType, adviceContent } = body as { adviceType: 1 | 2; adviceContent: string }
    if (![1, 2].includes(adviceType) || !adviceContent || adviceContent.length > 5000) throw new Refusal('E001', '请填写内容')
    feedback(world).advise(peopleId, adviceType, adviceContent)
  },
  'GET /api/advice/get'({ world, peopleId, query }): Sent<Advice> {
    const found = feedback(world).adviceOf(peopleId).find((one) => one.id === Number(query.id))
    if (!found) throw new Refusal('E001', '记录不存在')
    return {
      commitTime: found.at, adviceType: found.type === 1 ? '投诉' : '建议', adviceContent: found.words,
      adviceProcess: found.answers.map(({ by, at, words, pictures }) => ({ processorName: by, processTime: at, processContent: words, replyImagesUrl: pictures })),
    }
  },
}
