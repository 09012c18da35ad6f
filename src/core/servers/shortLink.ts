import { $http } from './http'
import { copy } from '../phone/clipboard'
import { readUser } from './session'
import { $tool } from '../screens/tool'

interface Page {
  /** page of the mini program, such as "pages/goodsInfo/goodsInfo" */
  urlLink: string
  /** its query, without "?" */
  query: string
}

const invitation = (link: string) => `${readUser()?.nickName ?? ''}带你体验从枝头到舌尖的美味 ${link}`

/** Copies a text with a short link to a page of the mini program; resolves to the text, or to nothing when it failed. */
export async function copyLink({ urlLink, query }: Page, text: (link: string) => string = invitation) {
  const options = {
    server: 'shortLink',
    params: { urlLink: `${urlLink}?${query}` },
    headers: { Accept: 'application/json, text/plain, */*' },
    credentials: false,
  } as const
  try {
    const request = $http.get<string>('/mvelmo/homePage/shortLink', options)
    // a slow answer doesn't keep the member from going on
    await $tool.loading('复制短链中...', Promise.race([request, new Promise((resolve) => setTimeout(resolve, 5000))]))
    const full = text((await request).data)
    if (!(await copy(full))) throw new Error('the clipboard refused')
    $tool.showMessage('复制成功！')
    return full
  } catch (error) {
    console.warn('获取短链接失败：', error)
    $tool.showMessage('复制失败！')
    return undefined
  }
}
