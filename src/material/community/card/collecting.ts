import { Failure } from '@/core/servers/http'
import { sameId, type Id } from '@/core/values/record'
import type { MaterialRecord } from '../../api'
import { getCollection, toggleCollected } from '../api'

/** Materials of which a lost answer has left open whether they are collected. */
const unsure = new Set<Id>()

async function isCollected({ id, content }: MaterialRecord) {
  const searchKey = [...content.trim().split('\n')[0]!].slice(0, 20).join('')
  const { rows } = await getCollection({ number: 1, size: 20 }, { sort: '1', searchKey })
  return rows.some((row) => sameId(row.id, id))
}

/** Collects a material or gives it up. The server only turns round what it has, so in doubt it is asked first. */
export async function setCollected(material: MaterialRecord, wanted: boolean) {
  const { id } = material
  if (unsure.has(id) && (await isCollected(material)) === wanted) return void unsure.delete(id)
  unsure.delete(id)
  try {
    await toggleCollected(id)
  } catch (error) {
    if (error instanceof Failure && error.noReply) unsure.add(id)
    throw error
  }
}
