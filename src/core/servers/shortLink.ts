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

/** A short web address that opens a page of the mini program, "pages/goodsInfo/goodsInfo?id=1". */
export async function shorten(page: string): Promise<string> {
  const { data } = await $http.get<string>('/mvelmo/homePage/shortLink', {
    server: 'shortLink',
    params: { urlLink: page },
    headers: { Accept: 'application/json, text/plain, */*' },
    credentials: false,
  })
  return data
}

/** Copies a text with a short link to a page of the mini program; resolves to the text, or to nothing when it failed. */
export async function copyLink({ urlLink, query }: Page, text: (link: string) => string = invitation) {
  try {
    const request = shorten(`${urlLink}?${query}`)
    // a slow answer doesn't keep the member from going on
    await $tool.loading('复制短链中...', Promise.race([request, new Promise((resolve) => setTimeout(resolve, 5000))]))
    const full = text(await request)
    if (!(await copy(full))) throw new Error('the clipboard refused')
    $tool.showMessage('复制成功！')
    return full
  } catch (error) {
    console.warn('获取短链接失败：', error)
    $tool.showMessage('复制失败！')
    return undefined
  }
}
