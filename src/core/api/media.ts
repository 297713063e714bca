import { API_URL } from './config'

/** Whether the server gave a whole address, not a path of its own. Its schemes are lower case. */
export const isAbsolute = (address: string) => /^https?:\/\//.test(address)

/** The full address of a picture or file: the server sends some as paths below the API's base. */
export function mediaUrl(path: string | null | undefined): string | undefined {
  if (!path) return undefined
  return isAbsolute(path) ? path : `${API_URL}/${path}`
}
