import { computed, ref, shallowRef } from 'vue'
import { listen } from '@/core/screens/events'
import { note, noted } from '@/core/screens/noted'
import { useVisible } from '@/core/screens/screen'
import { Failure } from '@/core/servers/http'
import type { Id } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { goodsOf, useImportHandover } from '../handover'
import { getGoodsSpec, getPriceNew, type GoodsPriceRecord, type SpecItem } from './api'
import { specToChoose, type ImportQuery } from './specs'

/** What is asked for a goods, and which spec it begins with. */
const forImport = { getSpecs: getGoodsSpec, getRecord: getPriceNew, specToChoose }

/** The goods that a screen was opened for, with its specs and the one chosen. */
export function useGoods(query: ImportQuery, { getSpecs, getRecord, specToChoose } = forImport) {
  const hasSpecs = Number(query.goodsType) === 2 || Boolean(query.mainGoodsId)
  const specs = shallowRef<SpecItem[]>([])
  const specId = ref<Id>('')
  const record = ref<GoodsPriceRecord>()
  /** why there is no record */
  const problem = ref('')
  /** what is ordered: the goods, or its chosen spec; "" while there is none */
  const goodsId = computed(() => (hasSpecs ? specId.value : (query.id ?? '')))
  const recordOf = ref<Id>('')
  /** another spec was chosen, but its price isn't there yet */
  const outdated = computed(() => recordOf.value !== goodsId.value)

  // a choice counts for the next screen only
  const handover = useImportHandover()
  const remembered = handover.selectGuige || (handover.waiting[goodsOf(query)]?.goodsId ?? noted().spec ?? '')
  handover.selectGuige = ''

  const newest = latest(async (id: Id) => ({
    record: await (hasSpecs ? getPriceNew(id) : getRecord(id, query.goodsType)),
  }))

  const explain = (error: unknown) => {
    if (!(error instanceof Failure)) throw error
    problem.value = error.message || '加载失败'
  }

  /** Prices and stock as they are now. */
  async function load() {
    const id = goodsId.value
    problem.value = /^\d+$/.test(String(id)) ? '' : '参数异常'
    if (problem.value) return
    try {
      const reply = await newest(id)
      if (!reply) return
      record.value = reply.record
      recordOf.value = id
      if (!reply.record) problem.value = '当前商品不可售'
    } catch (error) {
      // nobody orders by the price of another spec
      if (outdated.value) record.value = undefined
      explain(error)
    }
  }

  function choose(id: Id) {
    specId.value = id
    // for when the phone loads the page anew: what was entered for one spec must not become orders of another
    if (visible.value) note({ spec: id })
    return load()
  }

  async function start() {
    if (!hasSpecs || specId.value) return load()
    problem.value = ''
    try {
      specs.value = await getSpecs(query.mainGoodsId ?? query.id ?? '')
      const id = specToChoose(specs.value, remembered, query)
      if (id) await choose(id)
      else if (!specs.value.length) problem.value = '当前商品不可售'
    } catch (error) {
      explain(error)
    }
  }
  const visible = useVisible()
  void start()
  listen('connected', () => void (visible.value && problem.value && start()))

  return { query, hasSpecs, specs, specId, record, outdated, problem, goodsId, start, load, choose }
}

export type ImportGoods = ReturnType<typeof useGoods>
