import { computed, ref, shallowRef } from 'vue'
import { latest } from '@/core/requests'
import { $tool } from '@/core/tool'
import { useImportHandover } from '../handover'
import { getGoodsSpec, getPriceNew, type GoodsPriceRecord, type Id, type SpecItem } from './api'
import { specToChoose, type ImportQuery } from './specs'

/** What is asked for a goods, and which spec it begins with. */
const forImport = { getSpecs: getGoodsSpec, getRecord: getPriceNew, specToChoose }

/** The goods that a screen was opened for, with its specs and the one chosen. */
export function useGoods(query: ImportQuery, { getSpecs, getRecord, specToChoose } = forImport) {
  const handover = useImportHandover()
  const hasSpecs = Number(query.goodsType) === 2 || Boolean(query.mainGoodsId)
  const specs = shallowRef<SpecItem[]>([])
  const specId = ref<Id>('')
  const record = ref<GoodsPriceRecord>()
  /** what is ordered: the goods, or its chosen spec; "" while there is none */
  const goodsId = computed(() => (hasSpecs ? specId.value : (query.id ?? '')))

  const newest = latest(async (id: Id) => ({
    record: await (hasSpecs ? getPriceNew(id) : getRecord(id, query.goodsType)),
  }))

  /** Prices and stock as they are now. */
  async function load() {
    if (!/^\d+$/.test(String(goodsId.value))) return $tool.showMessage('参数异常')
    try {
      const reply = await newest(goodsId.value)
      if (!reply) return
      record.value = reply.record
      if (!reply.record) $tool.showMessage('当前商品不可售')
    } catch (error) {
      $tool.showFailure(error)
    }
  }

  function choose(id: Id) {
    specId.value = handover.selectGuige = id
    return load()
  }

  async function start() {
    if (!hasSpecs) return load()
    try {
      specs.value = await getSpecs(query.mainGoodsId ?? query.id ?? '')
    } catch (error) {
      return $tool.showFailure(error)
    }
    const id = specToChoose(specs.value, handover.selectGuige, query)
    if (id) await choose(id)
  }
  void start()

  return { query, hasSpecs, specs, specId, record, goodsId, load, choose }
}

export type ImportGoods = ReturnType<typeof useGoods>
