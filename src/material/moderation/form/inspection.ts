import { Failure } from '@/core/servers/http'
import { $tool } from '@/core/screens/tool'
import type { MaterialFile } from '../../api'
import { inspect, type Finding } from '../api'

const lineOf = ({ field, suggestion, labels, keywords }: Finding) =>
  [`${field}:${suggestion}`, ...(labels.length ? [`标签：${labels.join()}`] : []), ...(keywords.length ? [`敏感词：${keywords.join()}`] : [])].join()

/** True when the server objects to nothing, or the member goes on all the same. */
async function mayGoOn(content: string, fileList: MaterialFile[]): Promise<boolean> {
  const findings = await inspect(content, fileList)
  return !findings.length || $tool.showConfirm(findings.map(lineOf).join('\r\n'), {
    title: '检测结果：未通过', confirm: '忽略，继续提交', cancel: '返回修改', align: 'left', isRefusal: true,
  })
}

interface Inspected {
  content: string
  fileList: MaterialFile[]
}
/**
 * Sends a material after the server has looked through it; false when the member would rather change it. The form is
 * covered meanwhile, so that nothing is sent that nobody looked through, and nothing written that isn't sent.
 */
export function sendInspected<M extends Inspected>(material: M, sendMaterial: (material: M) => Promise<unknown>): Promise<boolean> {
  const work = async () => {
    if (!(await mayGoOn(material.content, material.fileList))) return false
    await sendMaterial(material)
    return true
  }
  return $tool.loading('正在提交', work())
}

/** The content server gives its reasons in `msg`. */
export function showReason(error: unknown) {
  if (error instanceof Failure) error.message = error.msg || error.message
  $tool.showFailure(error)
}
