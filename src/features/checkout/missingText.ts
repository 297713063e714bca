import type { Payers } from '@/entities/payment/usePayers'

/** Stands at the button that can't be pressed because nobody can pay yet. */
export function missingText({ missing, isLoading, payerName }: Payers): string | null {
  if (missing === 'cost centre') return 'Pick the cost centre this is for.'
  if (missing !== 'family' || isLoading) return null
  return `${payerName ?? 'Your family'} can’t pay here.`
}
