import { reactive, shallowRef } from 'vue'
import { readUser, type User } from '@/core/servers/session'
import { $tool } from '@/core/screens/tool'
import { chooseImage, upload } from '@/core/servers/uploader'
import { fetchUser } from '../member'
import { updateProfile, updateWeixinNo } from './api'

const fieldsOf = (user?: User) => ({
  nickName: user?.nickName ?? '',
  headImageUrl: user?.headImageUrl ?? '',
  weixinNo: user?.weixinNo ?? '',
})

/** The member's record, and what of it they may change. */
export function useProfile() {
  const user = shallowRef(readUser())
  const profile = reactive(fieldsOf(user.value))

  /** what the member has changed here: a record that was on its way meanwhile doesn't know of it */
  const changed = new Set<keyof typeof profile>()
  async function load() {
    const record = await fetchUser()
    if (!record) return
    user.value = record
    const found = fieldsOf(record)
    for (const field of Object.keys(found) as (keyof typeof found)[]) if (!changed.has(field)) profile[field] = found[field]
  }
  load().catch((error) => user.value || $tool.showFailure(error))

  /** The new value shows at once; a refusal brings the old one back. */
  async function change(field: keyof typeof profile, value: string) {
    const before = profile[field]
    profile[field] = value
    changed.add(field)
    try {
      // name and picture are sent together: neither may go empty because it isn't known yet
      if (!user.value) await load()
      if (field === 'weixinNo') await updateWeixinNo(value)
      else await updateProfile({ nickName: profile.nickName, headImageUrl: profile.headImageUrl })
      $tool.showMessage('修改成功')
    } catch (error) {
      profile[field] = before
      $tool.showFailure(error)
    }
  }

  return {
    user,
    profile,
    async changeName(name: string) {
      if (name.trim()) await change('nickName', name)
    },
    async changeWeixinNo(typed: string) {
      const number = typed.replace(/\s/g, '')
      if (number.length < 6) $tool.showMessage(number ? '请输入正确的微信号' : '请输入微信号')
      else await change('weixinNo', number)
    },
    async changePicture() {
      const [picture] = await upload('peopleImage', await chooseImage())
      if (picture) await change('headImageUrl', picture.url)
    },
  }
}
