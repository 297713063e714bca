/*
 * Marks that turn round what stands after them. In somebody's name, they would do it to the amount
 * beside it.
 */

const MARKS = /[\u202a-\u202e\u2066-\u2069]/g

export const withoutMarks = (text: string) => text.replace(MARKS, '')

/** What tells that a reply may hold one: the marks themselves, or how JSON begins to escape them. */
const SIGNS = [...'\u202a\u202b\u202c\u202d\u202e\u2066\u2067\u2068\u2069', '\\u20']

const strip = (_: string, value: unknown) =>
  typeof value === 'string' ? withoutMarks(value) : value

/** What a JSON text says, without such marks. Hardly any has one, so that is found out first. */
export const parsePlain = (json: string): unknown =>
  SIGNS.some((sign) => json.includes(sign)) ? JSON.parse(json, strip) : JSON.parse(json)
