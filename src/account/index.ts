export { expectAlipayCode, takeAlipayCode } from './alipay'
