import { sameId, text, type Id } from '@/core/values/record'
import type { LabelCategory, MaterialFilter, PicturedGroup } from '../api'

/** A tab over the library: the labels of a category, or groups that are pushed today or announced. */
export interface LibraryTab {
  name: string
  labelCategoryId: Id
  labels?: LabelCategory['labelList']
  groups?: PicturedGroup[]
}

export const toTab = ({ labelCategoryId, labelCategoryName, labelList }: LabelCategory): LibraryTab =>
  ({ name: labelCategoryName, labelCategoryId, labels: labelList })

/** Groups come behind the first category. */
export function tabsOf(categories: LabelCategory[] = [], mainPush: PicturedGroup[] = [], prelaunch: PicturedGroup[] = []): LibraryTab[] {
  const ofGroups = [{ name: '今日主推', groups: mainPush }, { name: '爆品预热', groups: prelaunch }]
    .filter(({ groups }) => groups.length)
    .map((tab): LibraryTab => ({ ...tab, labelCategoryId: '' }))
  const [first, ...others] = categories.map(toTab)
  return [...(first ? [first] : []), ...ofGroups, ...others]
}

/** Which tab the library opens with. */
export const firstTab = (tabs: LibraryTab[]) => Math.max(0, tabs.findIndex(({ name, groups }) => groups && name === '今日主推'))

type Choice = Pick<MaterialFilter, 'labelCategoryId' | 'labelId' | 'materialGroupId'>

/** What a newly chosen tab shows: all of a category, or the first of its groups. */
export const choiceOf = (tab?: LibraryTab): Choice =>
  ({ labelCategoryId: tab?.labelCategoryId ?? '', labelId: '', materialGroupId: text(tab?.groups?.[0]?.id) })

/** A tap on the chosen group shows all of them together, the next one again that group alone. */
export const nextGroup = (chosen: Id | undefined, tapped: Id, groups: PicturedGroup[]) =>
  sameId(chosen, tapped) ? groups.map(({ id }) => id).join(',') : text(tapped)

/** Names share their line. */
export const shortGroupName = (name: string) => ([...name].length > 5 ? `${[...name].slice(0, 4).join('')}...` : name)
