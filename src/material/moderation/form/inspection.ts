import { Failure } from '@/core/http'
import { $tool } from '@/core/tool'
import type { MaterialFile } from '../../api'
import { inspect, type Finding } from '../api'

const lineOf = ({ field, suggestion, labels, keywords }: Finding) =>
  [`${field}:${suggestion}`, ...(labels.length ? [`标签：${labels.join()}`] : []), ...(keywords.length ? [`敏感词：${keywords.join()}`] : [])].join()

/** Has the server look through a material. What it objects to is shown; true when there is nothing, or the member goes on all the same. */
export async function mayGoOn(content: string, fileList: MaterialFile[]): Promise<boolean> {
  const findings = await inspect(content, fileList)
  return !findings.length || $tool.showConfirm(findings.map(lineOf).join('\r\n'), {
    title: '检测结果：未通过', confirm: '忽略，继续提交', cancel: '返回修改', align: 'left',
  })
}

/** The content server gives its reasons in `msg`. */
export function showReason(error: unknown) {
  if (!(error instanceof Failure)) throw error
  $tool.showMessage(error.msg || error.message)
}
