import { forgetAsker } from '@/core/screens/answers'
import { bridge } from '@/core/phone/bridge'
import { $tool } from '@/core/screens/tool'
import { getUpdate } from './api'

/** Offers a newer version of the app. Where the member asked for the check, it also tells that there is none. */
export async function checkForUpdate(asked = false) {
  if (!bridge) return
  const { name: versionName, code: version } = bridge.version
  const params = { version, versionName, setupPage: asked, type: bridge.os === 'Android' ? 1101 : 1102 }
  const update = await getUpdate(params).catch(() => undefined)
  if (!update) return
  if (!update.downloadUrl) return asked ? bridge.toast('暂无新版本') : undefined

  const kind = update.updateType || (update.forceUpdate ? 'forcibly' : 'solicit')
  await offer(update.downloadUrl, kind === 'forcibly')
}

async function offer(address: string, forced: boolean): Promise<void> {
  forgetAsker() // whatever screen is in front by now
  const [title, confirm] = ['发现新版本', '立即更新']
  const agreed = forced
    ? await $tool.showAlert('请更新后继续使用', { title, confirm })
    : await $tool.showConfirm('', { title, confirm, cancel: '以后再说' })
  if (!agreed) return forced ? offer(address, forced) : undefined

  const layer = $tool.layer('正在下载新版本', { everywhere: true })
  try {
    await bridge?.install(address, (part) => (layer.text = `正在下载新版本 ${Math.floor(part * 100)}%`))
  } catch {
    $tool.showMessage('更新失败，请稍候再试')
  } finally {
    layer.end()
  }
  if (forced) await offer(address, forced)
}
