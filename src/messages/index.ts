export { countUnread } from './unread'
