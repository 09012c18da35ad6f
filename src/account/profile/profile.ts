import { reactive, shallowRef } from 'vue'
import { readUser, type User } from '@/core/session'
import { $tool } from '@/core/tool'
import { chooseImage, upload } from '@/core/uploader'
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

  fetchUser().then((record) => {
    if (!record) return
    user.value = record
    Object.assign(profile, fieldsOf(record))
  }, () => undefined)

  /** The new value shows at once; a refusal brings the old one back. */
  async function change(field: keyof typeof profile, value: string) {
    const before = profile[field]
    profile[field] = value
    try {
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
    async changeWeixinNo(number: string) {
      if (number.length < 6) $tool.showMessage(number ? '请输入正确的微信号' : '请输入微信号')
      else await change('weixinNo', number)
    },
    async changePicture() {
      const [picture] = await upload('peopleImage', await chooseImage())
      if (picture) await change('headImageUrl', picture.url)
    },
  }
}
