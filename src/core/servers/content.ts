import { $http, type CallOptions, type Query } from './http'

/** The content server has materials, courses and messages. It wants to know the app by name. */
const client = 'vlmawx'

/** Asks it for something; resolves to the payload alone. */
export const askContent = async <T>(path: string, params?: Query) =>
  (await $http.get<T | null>(path, { server: 'content', client, params })).data
export const sendContent = <T = unknown>(path: string, body: object = {}, options?: CallOptions) =>
  $http.post<T>(path, { client, ...body }, { server: 'content', ...options })
