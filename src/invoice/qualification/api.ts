import { $http } from '@/core/servers/http'
import type { Id } from '@/core/values/record'
import type { Company } from '../api'

export interface QualificationForm extends Company {
  businessLicense: string
  taxpayerCertificate: string
  /** of the record that is changed; absent for the first one */
  id?: Id
}

export const saveQualification = (form: QualificationForm) => $http.post('/api/bill/qualificationSave', form)
export const deleteQualification = (id: Id) => $http.post('/api/bill/qualificationDelete', { id })
