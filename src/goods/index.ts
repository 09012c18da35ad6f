export { listCategories } from './api'
export { useGoodsPicks } from './handover'
export { mainPictureWay } from './pickers/mainPicture'
