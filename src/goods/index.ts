export { listCategories } from './form/api'
export { useGoodsPicks } from './handover'
export { mainPictureWay } from './pickers/mainPicture'
