import type { Page } from '@playwright/test'

/** Chooses orders to pay, several as if they had been ticked together; ends at the checkout. */
export async function choose(page: Page, ...orderNos: string[]) {
  await page.evaluate(async (orderNos) => {
    const headers = { Authorization: localStorage.token as string, 'Content-Type': 'application/json' }
    const body = JSON.stringify({ orderNos, useCoupon: true, app: 'APP' })
    const { data } = await (await fetch('/servers/main/api/order/prePlace', { method: 'POST', headers, body })).json()
    const single = orderNos.length === 1
    const item = single ? { orderNo: orderNos[0], receiverName: '李建国' } : { firstId: 1, keyword: '' }
    const crossBorderGoodsFlag = data.crossBorderGoodsFlag ? '1' : '0'
    localStorage.queryOrderPay = JSON.stringify({ ...data, item: JSON.stringify(item), deduction: true, crossBorderGoodsFlag })
    localStorage.SELECT_ORDER = single ? '' : JSON.stringify(orderNos)
    location.hash = '/orderpayView'
  }, orderNos)
}
