import { sameId, type Id } from '@/core/values/record'
import { useSettling } from '@/core/servers/settling'
import { approveMaterial, getMaterial } from './api'

/** Decides about a waiting material once. After a lost answer its status tells whether that was done. */
export function useDeciding(id: Id) {
  const settle = useSettling<{ id: Id; materialStatus: string }>('decision about a material', {
    word: '审核',
    isDone: async (sent) => (await getMaterial(sent.id)).material.materialStatus === sent.materialStatus,
    concerns: (sent) => sameId(sent.id, id),
  })
  return <M extends { materialStatus: string }>(material: M) => settle({ id, materialStatus: material.materialStatus }, () => approveMaterial(material))
}
