/** "1500", "1,500", "1 500.00" */
const WHOLE_NUMBER = /^(\d+|\d{1,3}(?:[,\s]\d{3})+)(?:\.0{0,2})?$/

/**
 * What somebody typed as a whole number. Null for nothing typed, undefined for all that isn't one:
 * "12,50" could mean 12 or 1,250, so nothing may be sent.
 */
export function readWholeNumber(text: string): number | null | undefined {
  if (text.trim() === '') return null
  const digits = WHOLE_NUMBER.exec(text.trim())?.[1]
  return digits === undefined ? undefined : Number(digits.replace(/\D/g, ''))
}

/** The same for an amount in shillings, in cents: also as M-Pesa writes it, "Ksh1,500.00". */
export function readAmount(text: string): number | null | undefined {
  const shillings = readWholeNumber(text.replace(/^\s*(KES|KSH\.?)(?=\s*\d)/i, ''))
  const cents = shillings && shillings * 100
  return Number.isSafeInteger(cents ?? 0) ? cents : undefined
}

/** An amount as a form starts with it: "1500", or nothing. */
export const amountText = (cents?: number | null) =>
  cents == null ? '' : String(Math.round(cents / 100))
