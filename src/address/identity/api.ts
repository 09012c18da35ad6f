import { $http, tryAgain } from '@/core/servers/http'
import { idTypeName, type Identity } from './identity'

export const proveIdentity = (proof: Identity) =>
  $http.post('api/user/idAuth', { ...proof, idTypeName: idTypeName(proof.idType) }, { unanswered: tryAgain })
