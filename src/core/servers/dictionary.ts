import { $http } from './http'

/** An entry of a choice list that the server keeps. */
export interface Choice {
  value: string
  label: string
}

/** Values are text, whatever a list has them as. */
export const toChoices = (list: { value: string | number; label: string }[] | null): Choice[] =>
  (list ?? []).map(({ value, label }) => ({ value: String(value), label }))

/** The server's choice list of a type, such as "customer_requirement". */
export const listChoices = async (type: string) => toChoices((await $http.get<Choice[] | null>('/dict/list', { params: { type } })).data)
