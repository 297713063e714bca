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

/** A text that may be left out. */
export const textIfAny = (body: Body, field: string) =>
  body[field] === undefined ? undefined : textIn(body, field)

/** What somebody has to write, with the fewest and the most characters. */
export function wordsIn(
  body: Body,
  field: string,
  [least, most]: readonly [number, number],
): string {
  const words = textIn(body, field).trim()
  return words.length >= least && words.length <= most
    ? words
    : refuse(400, 'VALIDATION_FAILED', { field })
}

/** What they may write beside the rest. */
export const wordsIfAny = (body: Body, field: string, most: number) =>
  body[field] === undefined ? null : wordsIn(body, field, [1, most])

/** Up to so many texts. */
export function textsIn(body: Body, field: string, most: number): string[] {
  const texts = body[field]
  const isGood =
    Array.isArray(texts) && texts.length <= most && texts.every((one) => typeof one === 'string')
  return isGood ? (texts as string[]) : refuse(400, 'VALIDATION_FAILED', { field })
}

/** One of the values that there are. */
export function choiceIn<const Value>(body: Body, field: string, values: readonly Value[]): Value {
  const value = values.find((known) => known === body[field])
  return value ?? refuse(400, 'VALIDATION_FAILED', { field })
}

/** A moment that has to be there, as ISO 8601. */
export function instantIn(body: Body, field: string): Date {
  const at = new Date(textIn(body, field))
  return Number.isNaN(at.getTime()) ? refuse(400, 'VALIDATION_FAILED', { field }) : at
}

/** A whole number between two others. */
export function countIn(body: Body, field: string, [low, high]: readonly [number, number]): number {
  const count = body[field]
  return Number.isInteger(count) && Number(count) >= low && Number(count) <= high
    ? Number(count)
    : refuse(400, 'VALIDATION_FAILED', { field })
}

/** A latitude or longitude, up to `most` on both sides of nought. */
export function degreesIn(body: Body, field: string, most: number): number {
  const degrees = body[field]
  return typeof degrees === 'number' && Math.abs(degrees) <= most
    ? degrees
    : refuse(400, 'VALIDATION_FAILED', { field })
}

/** A month as statements name it: "2027-01". */
export const monthIn = (month: string | undefined): string =>
  month && /^\d{4}-(0[1-9]|1[0-2])$/.test(month)
    ? month
    : refuse(400, 'VALIDATION_FAILED', { field: 'month' })

/** How answers write a moment. */
export const iso = (at: number) => new Date(at).toISOString()
export const isoOrNull = (at: number | null | undefined) => (at == null ? null : iso(at))
