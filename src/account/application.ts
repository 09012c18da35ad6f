import { stored } from '@/core/phone/stored'

/**
 * What an applicant has filled in so far, but for the SMS code and the number of their papers. It outlives a login that ran
 * out, and goes once the application is accepted, or its fee paid.
 */
export const applicationDraft = stored<Partial<Record<string, string>>>('submitData', 'member')
