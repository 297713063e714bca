import type { ContentfulStatusCode } from 'hono/utils/http-status'

/** What the server says no with: a status, a code that the app has words for, and any details. */
export class Refusal extends Error {
  constructor(
    readonly status: ContentfulStatusCode,
    readonly code: string,
    readonly details: Record<string, unknown> = {},
  ) {
    super(code)
  }
}

export function refuse(
  status: ContentfulStatusCode,
  code: string,
  details?: Record<string, unknown>,
): never {
  throw new Refusal(status, code, details)
}
