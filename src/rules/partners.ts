/** Partners introduce companies with a code, and earn a share for a time. */

export const PARTNER_KINDS = ['broker', 'insurer', 'hr_platform', 'adviser', 'other'] as const
export type PartnerKind = (typeof PARTNER_KINDS)[number]

export const PARTNER_KIND_LABEL: Record<PartnerKind, string> = {
  broker: 'Insurance broker',
  insurer: 'Health insurer',
  hr_platform: 'HR / payroll platform',
  adviser: 'Benefits adviser',
  other: 'Other partner',
}

export const PARTNER_DEFAULT_SHARE_BPS = 2_000
export const PARTNER_MAX_SHARE_BPS = 5_000
export const PARTNER_DEFAULT_SHARE_MONTHS = 12
export const PARTNER_MAX_SHARE_MONTHS = 36

/** Fewest people in a group, and fewest uses of a category. */
export const PARTNER_MIN_GROUP = 5
export const PARTNER_MIN_CATEGORY_USES = 3

/** "ab-12" is AB12. Null when what is left isn't 3 to 20 letters and digits. */
export function normalizePartnerCode(text?: string | null): string | null {
  const code = (text ?? '').toUpperCase().replace(/[^A-Z0-9]/g, '')
  return code.length >= 3 && code.length <= 20 ? code : null
}

/** Rounded half up to the cent. */
export const partnerCommissionCents = (amountCents: number, shareBps: number): number =>
  amountCents > 0 && shareBps > 0 ? Math.floor((amountCents * shareBps + 5_000) / 10_000) : 0

export const partnerLink = (webOrigin: string, code: string): string =>
  `${webOrigin.replace(/\/$/, '')}/for-business?partner=${encodeURIComponent(code)}`
