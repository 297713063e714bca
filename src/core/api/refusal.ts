import { ApiError } from './client'

/**
 * Whether the server said no, for this reason if one is given. After any other failure it may have
 * done what it was asked to.
 */
export const isRefusal = (failure: unknown, code?: string): boolean =>
  failure instanceof ApiError &&
  failure.status >= 400 &&
  failure.status < 500 &&
  (code === undefined || failure.code === code)
