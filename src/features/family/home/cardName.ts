import type { FamilyCard } from '@/core/api/records/family'

/** "visa •••• 4010" */
export const cardName = ({ brand, last4 }: FamilyCard) =>
  `${brand ?? 'card'} •••• ${last4 ?? ''}`.trim()

const twoDigits = (value: number | string) => String(value).padStart(2, '0').slice(-2)

/** "VISA •••• 4010  ·  12/30" */
export const cardTitle = (card: FamilyCard) => {
  const { exp_month, exp_year } = card
  const name = `${(card.brand ?? 'card').toUpperCase()} •••• ${card.last4 ?? ''}`.trim()
  if (card.paused) return `${name} — paused`
  return exp_month ? `${name}  ·  ${twoDigits(exp_month)}/${twoDigits(exp_year ?? '')}` : name
}
