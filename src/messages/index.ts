export { countUnread } from './api'
