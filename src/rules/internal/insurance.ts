/** Here and not with the fees, because listing groups name their tiers too and fees read trust. */
export const INSURANCE_TIERS = ['basic', 'standard', 'premium'] as const
export type InsuranceTier = (typeof INSURANCE_TIERS)[number]
