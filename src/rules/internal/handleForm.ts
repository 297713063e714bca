/**
 * People, companies and teams share one form of handle: a letter, then letters, digits and
 * underscores, 3 to 30 in all. " @Red_Lions " is red_lions.
 */
export function handleForm(typed: string): string | null {
  const handle = typed.trim().replace(/^@/, '').toLowerCase()
  return /^[a-z][a-z0-9_]{2,29}$/.test(handle) ? handle : null
}
