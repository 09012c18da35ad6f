import { defineStore } from 'pinia'
import type { BackWay } from '@/core/screens/back'
import { Failure } from '@/core/servers/http'
import { $plus } from '@/core/phone/services'
import { $tool } from '@/core/screens/tool'
import { saveDraft, type MaterialFile, type MaterialRecord } from './api'
import { getMaterials } from './community/api'
import { useCommunityUser } from './community/member'

/** The material that the upload form is opened for; without one it begins a new one. */
export const useEditedMaterial = defineStore('editedMaterial', {
  state: () => ({ material: undefined as MaterialRecord | undefined }),
})

interface Draft {
  content?: string
  fileList?: MaterialFile[]
}
/** Where the answer to a save was lost, the draft may be there all the same. */
async function isThere(draft: Draft): Promise<boolean> {
  const foundPeopleId = useCommunityUser().user?.peopleId
  const { rows } = await getMaterials({ number: 1, size: 20 }, { materialStatus: '0', sort: '1', searchKey: '', foundPeopleId })
  const wordsOf = ({ content, fileList = [] }: Draft) => [content, ...fileList.map(({ fileUrl }) => fileUrl)].join('\n')
  return rows.some((row) => wordsOf(row) === wordsOf(draft))
}
async function saveOnce(draft: Draft & Record<string, unknown>) {
  try {
    await saveDraft(draft)
  } catch (error) {
    if (!(error instanceof Failure && error.noReply && (await isThere(draft).catch(() => false)))) throw error
  }
}

/** What the upload form has kept for a draft, and whether leaving the form offers to save it. */
export const useMaterialDraft = defineStore('materialDraft', {
  state: () => ({
    draftQuery: {} as Draft & Record<string, unknown>,
    isCanDraft: false,
    saving: false,
  }),
  actions: {
    /** Saves the draft; it stays until that has succeeded. One save at a time. */
    async saveDraft(): Promise<boolean> {
      if (this.saving) return false
      this.saving = true
      try {
        await $tool.loading('正在保存草稿', saveOnce(this.draftQuery))
      } catch (error) {
        const said = error instanceof Failure && error.msg
        $tool.showMessage(said || '请求出错了，请稍候再试')
        return false
      } finally {
        this.saving = false
      }
      $tool.showMessage('素材已存为草稿')
      this.$reset()
      return true
    },

    /**
     * Answers the wish to leave the form (`onBack(draft.askToLeave)`): true keeps the member there.
     * The back key saves the draft unasked. Closing the question without a choice drops it.
     */
    async askToLeave(way: BackWay = 'arrow'): Promise<boolean> {
      if (this.saving) return true
      if (!this.isCanDraft) return false
      const saves = way === 'key' || (await $plus.choose(['保存草稿', '不保存，直接退出'])) === 0
      // it may have been submitted while the question was open
      if (saves && this.isCanDraft && !(await this.saveDraft())) return true
      this.$reset()
      return false
    },
  },
})
