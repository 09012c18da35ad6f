import type { Answers } from './answer'

export const messages: Answers = {
  'POST /api/announcement/cleanUnread': () => null,
  'POST /api/notification/cleanUnread': () => null,
}
