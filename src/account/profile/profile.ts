import { computed, shallowReactive } from 'vue'
import { Failure, tryAgain } from '@/core/servers/http'
import { orDone } from '@/core/servers/orDone'
import { readUser, type User } from '@/core/servers/session'
import { $tool } from '@/core/screens/tool'
import { chooseImage, upload } from '@/core/servers/uploader'
import { fetchUser, noteChange } from '../member'
import { bare } from '@/core/values/text'
import { updateProfile, updateWeixinNo } from './api'

const fieldsOf = (user?: User) => ({
  nickName: user?.nickName ?? '',
  headImageUrl: user?.headImageUrl ?? '',
  weixinNo: user?.weixinNo ?? '',
})
type Profile = ReturnType<typeof fieldsOf>

/** The member's record, and what of it they may change. */
export function useProfile() {
  /** what is on its way to the server */
  const wished = shallowReactive<Partial<Profile>>({})
  const profile = computed((): Profile => ({ ...fieldsOf(readUser()), ...wished }))
  const load = () => fetchUser().catch((error) => readUser() || $tool.showFailure(error))
  void load()

  /** an answer was lost: what the server has may be something else than what stands here */
  let isUnsure = false
  async function send(field: keyof Profile, value: string) {
    // name and picture are sent together: neither may take back what isn't known here
    if ((isUnsure || !readUser()) && !(await fetchUser())) throw new Failure({ message: tryAgain })
    isUnsure = false
    const { nickName, headImageUrl } = profile.value
    await orDone(() => (field === 'weixinNo' ? updateWeixinNo(value) : updateProfile({ nickName, headImageUrl })), async () => {
      isUnsure = true
      return fieldsOf(await fetchUser())[field] === value
    })
  }

  /** One after the other, as each is sent with what the others have become. */
  let last: Promise<unknown> = Promise.resolve()
  /** The new value shows at once; a refusal brings the old one back. Resolves to whether it was taken. */
  async function change(field: keyof Profile, value: string): Promise<boolean> {
    wished[field] = value
    const sent = last.then(() => send(field, value))
    last = sent.catch(() => undefined)
    try {
      await sent
      noteChange({ [field]: value })
      $tool.showMessage('修改成功')
      return true
    } catch (error) {
      $tool.showFailure(error)
      return false
    } finally {
      if (wished[field] === value) delete wished[field]
    }
  }

  return {
    profile,
    load,
    // an emptied field changes nothing, and has no words to keep
    changeName: async (name: string) => !name.trim() || change('nickName', name),
    async changeWeixinNo(typed: string) {
      const number = bare(typed)
      if (number.length >= 6) return change('weixinNo', number)
      $tool.showMessage(number ? '请输入正确的微信号' : '请输入微信号')
      return !number
    },
    async changePicture() {
      const [picture] = await upload('peopleImage', await chooseImage())
      if (picture) await change('headImageUrl', picture.url)
    },
  }
}
