import type { User } from '@/core/servers/session'

declare global {
  interface Window {
    /** entry of the chat service's script */
    ysf?: ChatService
  }
}
interface ChatService {
  (action: 'config', visitor: { uid?: string; data: string }): void
  (action: 'url'): string
}

/** How the chat service's staff get to know a member. */
export const visitor = ({ openId, nickName, peopleId, level, headImageUrl }: User) => ({
  uid: openId,
  data: JSON.stringify([
    { index: 0, key: 'real_name', label: '用户昵称', value: nickName },
    { index: 1, key: 'people_id', label: '用户ID', value: peopleId },
    { index: 2, key: 'pu_level', label: '用户等级', value: level === 2 ? '经销商' : '会员' },
    { index: 3, key: 'head_img_url', label: '头像', value: '查看', href: headImageUrl },
  ]),
})
