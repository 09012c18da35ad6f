export { listCategories } from './api'
export { useClosing } from './closing'
export { useGoodsPicks } from './handover'
export { mainPictureWay } from './pickers/mainPicture'
