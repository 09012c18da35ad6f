import { $http } from '@/core/http'

export const saveDraft = (draft: Record<string, unknown>) =>
  $http.post('/material/mainPart/save', { client: 'vlmawx', ...draft }, { server: 'content' })
