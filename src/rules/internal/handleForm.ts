/** Characters, the fewest and the most. */
export const HANDLE_LENGTH = [3, 30] as const

/** The handle that was typed, with its @ or without, be it a whole one or not. */
export const handleIn = (typed: string) => typed.trim().replace(/^@/, '').toLowerCase()

/**
 * People, companies and teams share one form of handle: a letter, then letters, digits and
 * underscores. " @Red_Lions " is red_lions.
 */
export function handleForm(typed: string): string | null {
  const handle = handleIn(typed)
  const [fewest, most] = HANDLE_LENGTH
  const fits = handle.length >= fewest && handle.length <= most
  return fits && /^[a-z][a-z0-9_]*$/.test(handle) ? handle : null
}
