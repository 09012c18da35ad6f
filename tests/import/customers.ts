import type { Page } from '@playwright/test'
import { expect } from '../journey'

export const chen = '浙江省杭州市余杭区良渚街道玉鸟路8号，陈桂芳，13800001234，2'
export const wang = '江苏省苏州市吴中区东山镇莫厘路21号,王建国,13900005678,1'

export const box = (page: Page) => page.getByLabel('收件信息')
export const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()
export const said = (page: Page, text: string) => expect(page.getByText(text, { exact: true })).toBeVisible()
