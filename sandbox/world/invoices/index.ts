export * from './lines'
export { invoiceRequests } from './requests'
export { invoices, register, type Title } from './store'
