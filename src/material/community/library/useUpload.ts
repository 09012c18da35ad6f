import { ref } from 'vue'
import { once } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { $tool } from '@/core/screens/tool'
import { hasSigned, signRules } from '../api'
import { useCommunityUser } from '../member'

/** The way to the upload form. A publisher agrees to the community's rules before the first time. */
export function useUpload() {
  const community = useCommunityUser()
  const asking = ref(false)
  let cleared = false
  const open = () => router.push({ name: 'uploadMaterials' })
  const known = community.fetch().catch(() => undefined)

  return {
    asking,
    upload: once(async () => {
      const { userType } = (await known) ?? (await community.fetch())
      // the button goes, now that it is known whose it was
      if (userType === 3) return
      if (userType === 2 && !cleared && !(await hasSigned())) asking.value = true
      else await open()
    }),
    agree: once(async () => {
      asking.value = false
      await signRules()
      $tool.showMessage('签署成功')
      cleared = true
      await open()
    }),
  }
}
