import type { Context } from 'hono'

import { refuse } from './refusal'

export type Body = Record<string, unknown>

/** The JSON a call came with; nothing sent counts as an empty record. */
export async function bodyOf(c: Context): Promise<Body> {
  const body: unknown = await c.req.json().catch(() => ({}))
  return body !== null && typeof body === 'object' ? (body as Body) : {}
}

/** A text that has to be there. */
export function textIn(body: Body, field: string): string {
  const value = body[field]
  return typeof value === 'string' && value.trim() !== ''
    ? value
    : refuse(400, 'VALIDATION_FAILED', { field })
}
