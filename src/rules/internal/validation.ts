/** A record as it came from outside: its fields may be missing or hold anything. */
export type Unchecked<T> = { readonly [Field in keyof T]?: unknown }

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** A whole number from `min` to `max`, both allowed. */
export const isWhole = (
  value: unknown,
  min: number,
  max = Number.MAX_SAFE_INTEGER,
): value is number => Number.isSafeInteger(value) && Number(value) >= min && Number(value) <= max

/** Part of one day, cut at half hours: 0 to 1440 is all of it. */
export const isPartOfDay = (fromMin: unknown, toMin: unknown): boolean =>
  isWhole(fromMin, 0) &&
  isWhole(toMin, 0, 1440) &&
  fromMin < toMin &&
  fromMin % 30 === 0 &&
  toMin % 30 === 0

/** Whether a value is one of a fixed list; the compiler knows it afterwards. */
export const isOneOf = <T>(list: readonly T[], value: unknown): value is T =>
  (list as readonly unknown[]).includes(value)
