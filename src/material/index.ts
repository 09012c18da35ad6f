export { useMaterialDraft } from './handover'
