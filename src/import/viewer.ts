export { useViewer } from '@/account'
