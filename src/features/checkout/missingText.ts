import type { Payers } from '@/entities/payment/usePayers'

/** Stands at the button that can't be pressed because nobody can pay yet. */
export function missingText(payers: Payers): string | null {
  const { missing, isLoading, familyProblem, payerName } = payers
  if (missing === 'cost centre') return 'Pick the cost centre this is for.'
  if (missing !== 'family' || isLoading || familyProblem) return null
  return `${payerName ?? 'Your family'} can’t pay here.`
}
