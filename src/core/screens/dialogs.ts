// The kit's toast and dialog with their styles, and what leads from a message to its field, apart from the start script.
import 'vant/es/dialog/style/index'
import 'vant/es/toast/style/index'

export { closeDialog, showDialog } from 'vant/es/dialog'
export { closeToast, showToast } from 'vant/es/toast'
export { seek } from './seek'
