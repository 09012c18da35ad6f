export { recountUnread, totalUnread, unread } from './unread'
