import type { Payers } from './usePayers'

/**
 * Why somebody in the company has to say yes before it pays, as far as the app can tell: the amount,
 * or work where a wellness plan would pay. Only bookers are held to that.
 */
export function approvalReason(
  { company, cover, asWork }: Pick<Payers, 'company' | 'cover' | 'asWork'>,
  amountCents: number,
): 'amount' | 'work' | null {
  if (company?.role !== 'booker') return null
  if (cover && amountCents <= cover.leftCents) return null
  if (amountCents > (company.approvalOverCents ?? Infinity)) return 'amount'
  return asWork ? 'work' : null
}
