import { once } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { $tool } from '@/core/screens/tool'
import { signPromise } from './api'

/** What a distributor promises; shown wherever it is signed or read. */
export const commitment =
  '本人承诺：使用Velmora平台仅用于批发或采购商品，不利用平台从事任何违法犯罪活动，不利用平台谋取非法利益；如有违反，本人愿承担一切法律责任。'

/** The home page looks again for what is still to be done, also when the commitment could not be recorded. */
export const useCommitment = () =>
  once(async () => {
    try {
      $tool.showMessage(await signPromise())
    } catch (error) {
      $tool.showFailure(error)
    }
    await router.replace('/')
  })
