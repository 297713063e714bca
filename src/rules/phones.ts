/** Mobile numbers, in one canonical form: E.164, like +254712345678. */

/** Valid numbers, whole, by country. */
export const PHONE_PATTERNS = {
  KE: /^\+254[17]\d{8}$/,
  UG: /^\+256[37]\d{8}$/,
  TZ: /^\+255[67]\d{8}$/,
  RW: /^\+250[78]\d{8}$/,
} as const
export type PhoneCountry = keyof typeof PHONE_PATTERNS

/** Where people can sign up and pay. The other patterns wait for their launch. */
export const ENABLED_COUNTRIES: readonly PhoneCountry[] = ['KE']

/**
 * Reads a number the way people type it: "0712 345 678", "254712345678" and "+254 (712) 345-678"
 * are all +254712345678. Null when it isn't a mobile number of these countries.
 */
export function normalizePhone(
  input: string,
  countries: readonly PhoneCountry[] = ENABLED_COUNTRIES,
): string | null {
  const number = international(input.replace(/[\s().-]/g, ''))
  return countries.some((country) => PHONE_PATTERNS[country]?.test(number)) ? number : null
}

function international(typed: string): string {
  if (/^0[17]\d{8}$/.test(typed)) return `+254${typed.slice(1)}`
  return /^\d{12}$/.test(typed) ? `+${typed}` : typed
}

/** Enough for its owner to recognise: +254 7** *** 678. */
export function maskPhone(number: string): string {
  const parts = /^(\+\d{3})(\d)\d{5}(\d{3})$/.exec(number)
  return parts ? `${parts[1]} ${parts[2]}** *** ${parts[3]}` : '***'
}
