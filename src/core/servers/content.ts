import { $http, type CallOptions, type Query } from './http'

/** The content server has materials, courses and messages. It wants to know the app by name. */
const client = 'vlmawx'

/** The whole reply, for what stands beside the payload. */
export const readContent = <T>(path: string, params?: Query) => $http.get<T>(path, { server: 'content', client, params })
/** Asks it for something; resolves to the payload alone. */
export const askContent = async <T>(path: string, params?: Query) => (await readContent<T | null>(path, params)).data
export const sendContent = <T = unknown>(path: string, body: object = {}, options?: CallOptions) =>
  $http.post<T>(path, { client, ...body }, { server: 'content', ...options })
