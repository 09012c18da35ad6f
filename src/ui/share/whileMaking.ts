import { $tool } from '@/core/screens/tool'

/** Covers the page while posters are made, but never so long that a slow server keeps the member there. */
export async function whileMaking<T>(posters: Promise<T>): Promise<T> {
  const patience = new Promise((resolve) => setTimeout(resolve, 5000))
  await $tool.loading('海报生成中...', Promise.race([posters, patience]))
  return posters
}
