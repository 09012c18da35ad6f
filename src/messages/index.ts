export { recountAll, totalUnread } from './unread'
