export { useImportHandover } from './handover'
export * from './lines/lines'
