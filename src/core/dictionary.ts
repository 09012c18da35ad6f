import { $http } from './http'

/** An entry of a choice list that the server keeps. */
export interface Choice {
  value: string
  label: string
}

/** The server's choice list of a type, such as "customer_requirement". */
export const listChoices = (type: string) =>
  $http.get<Choice[] | null>('/dict/list', { params: { type } }).then(({ data }) => data ?? [])
