import { $http, tryAgain } from '@/core/servers/http'

export const proveHolder = (realName: string, idNo: string) =>
  $http.post('/api/bank/validateIdNo', { realName, idNo }, { unanswered: tryAgain })

export const sendResetCode = (phone: string) => $http.post('/api/bank/resetPass', { type: 1, phone }, { unanswered: tryAgain })
export const checkResetCode = (phone: string, code: string) =>
  $http.post('/api/bank/resetPass', { type: 2, phone, aurhMsg: code }, { unanswered: tryAgain })
export const resetPassword = (phone: string, code: string, pass: string) =>
  $http.post('/api/bank/resetPass', { type: 3, phone, aurhMsg: code, pass })
