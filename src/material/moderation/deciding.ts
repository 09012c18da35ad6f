import type { Id } from '@/core/values/record'
import { useSettling } from '@/core/servers/settling'
import { approveMaterial, getMaterial } from './api'

/** Decides about a waiting material once. After a lost answer its status tells whether that was done. */
export function useDeciding(id: Id) {
  const settle = useSettling(`decision about material ${id}`, {
    word: '审核',
    keeps: ({ materialStatus }: { materialStatus: string }) => materialStatus,
    isDone: async (status) => (await getMaterial(id)).material.materialStatus === status,
  })
  return (material: { materialStatus: string }) => settle(material, approveMaterial)
}
