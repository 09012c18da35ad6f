import { useSettling } from '@/core/servers/settling'
import type { MaterialFile } from '../api'
import { getMaterials } from '../community/api'
import { useCommunityUser } from '../community/member'
import { saveMaterial } from './api'

interface Written {
  content: string
  fileList: MaterialFile[]
}

/** Saves a new material, or a draft of one, once. It has no id yet, but its uploaded pictures are nobody else's: after a lost answer they tell that it was saved. */
export function usePublishing() {
  const community = useCommunityUser()
  async function listOwn(materialStatus: string) {
    const { userType, peopleId, vestId } = community.user ?? (await community.fetch())
    const own = userType === 1 ? { vestId, foundPeopleId: '' } : { vestId: '', foundPeopleId: peopleId }
    return (await getMaterials({ number: 1, size: 20 }, { materialStatus, sort: '1', searchKey: '', ...own })).rows
  }
  const holds = (fileUrl: string) => ({ fileList }: Pick<Written, 'fileList'>) => fileList.some((file) => file.fileUrl === fileUrl)
  const settle = useSettling('new material', {
    word: '提交',
    keeps: ({ fileList }: Written) => ({ fileUrl: fileList[0]!.fileUrl }),
    isDone: async ({ fileUrl }) => (await Promise.all(['1', '3', '2'].map(listOwn))).flat().some(holds(fileUrl)),
  })
  // a draft may have no pictures yet: it is known by its first words
  const beginOf = ({ content }: Pick<Written, 'content'>) => [...content].slice(0, 20).join('')
  const settleDraft = useSettling('material draft', {
    word: '保存',
    keeps: (draft: Written) => ({ begin: beginOf(draft), files: draft.fileList.length }),
    names: (draft) => [beginOf(draft) || draft.fileList[0]!.fileUrl],
    find: async (sent) => (await listOwn('0')).filter((row) => beginOf(row) === sent.begin && row.fileList.length === sent.files),
  })
  return {
    /** Whether it stands among what was published; the server approves some members' materials by itself. */
    isPublished: ({ fileList }: Written) => listOwn('3').then((rows) => rows.some(holds(fileList[0]!.fileUrl)), () => false),
    publish: (material: Written) => settle(material, saveMaterial),
    keep: (draft: Written) => settleDraft(draft, saveMaterial),
  }
}
