import { backTo } from '@/core/screens/back'

/** To the page of the quiz, which lies behind or takes this screen's place: nobody gets back into what is over. */
export const toQuiz = ({ activityId = '', sharePeopleId }: Partial<Record<string, string>>) =>
  backTo('answers', { id: activityId, ...(sharePeopleId && { sharePeopleId }) })
