export * from './lines'
export { invoiceRequest, invoiceRequests } from './requests'
export { invoices, register, type Title } from './store'
