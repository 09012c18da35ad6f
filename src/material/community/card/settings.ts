import type { MaterialRecord } from '../../api'

/** Which parts of a material's card show. */
export interface CardSettings {
  /** collect, copy the text, share */
  showCollect?: boolean
  /** a menu to edit and delete, or only to delete */
  showEdit?: boolean
  showOnlyEdit?: boolean
  /** a draft: a button goes on with it */
  isCG?: boolean
  /** says whether it is pinned: 1 in the library, 2 in its group */
  showTopFlag?: boolean
  sort?: 1 | 2
  /** waits for approval, was rejected, and why */
  showSHZ?: boolean
  showWTG?: boolean
  showRemark?: boolean
  /** ways to the goods and to their other materials */
  showImport?: boolean
  showMoreMeter?: boolean
}

const usual: CardSettings = { showCollect: true, showTopFlag: true, sort: 2, showImport: true, showMoreMeter: true }
export const settingsOf = (given?: CardSettings): CardSettings => ({ ...usual, ...given })

/** Of a member's own material: what can be done depends on how far it has come. */
export function ownSettings({ materialStatus }: Pick<MaterialRecord, 'materialStatus'>): CardSettings {
  const nothing: CardSettings = { showCollect: false, showTopFlag: false, showImport: false, showMoreMeter: false }
  return {
    0: { ...nothing, isCG: true, showEdit: true },
    1: { ...nothing, showOnlyEdit: true, showSHZ: true },
    2: { ...nothing, showEdit: true, showWTG: true, showRemark: true },
    3: { showOnlyEdit: true, showTopFlag: false },
  }[materialStatus] ?? nothing
}

/** "326次", "1.23万次"; nothing for none */
export function sharesText(times: number): string {
  if (times <= 0) return ''
  return `${times > 10000 ? `${Math.round(times / 100) / 100}万` : times}次`
}
