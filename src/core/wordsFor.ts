import { colors } from './ui/theme'

/**
 * Looks up what the app says of a value that the server sends: a kind, a status, a reason. A newer
 * server may send one that this build doesn't know; `unknown` gets that, "on_hold" as "on hold".
 *
 *     const reasonText = wordsFor(REASONS, capitalised)
 */
export const wordsFor =
  <Key extends string, Value>(
    table: Readonly<Record<Key, Value>>,
    unknown: (words: string) => NoInfer<Value>,
  ) =>
  (key: Key): Value =>
    Object.hasOwn(table, key) ? table[key] : unknown(key.replaceAll('_', ' '))

export type StatusLook = { label: string; color: string }

/** The same for how something stands. What this build doesn't know is grey: "ON HOLD". */
export const statusFor = <Key extends string>(table: Readonly<Record<Key, StatusLook>>) =>
  wordsFor(table, (words) => ({ label: words.toUpperCase(), color: colors.muted }))
