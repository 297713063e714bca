import { Text } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { FamilyTerms } from '@/entities/payment/FamilyTerms'
import type { Payers } from '@/entities/payment/usePayers'
import { cardCharged, formatKes } from '@/rules'

type PayerTermsProps = {
  payers: Payers
  /** Unknown until there is a price. */
  amountCents?: number
}

/** On what terms a card or the family pays, where it is chosen. Companies say more. */
export function PayerTerms({ payers, amountCents }: PayerTermsProps) {
  const { company, method, card, family } = payers
  if (company) return null
  if (method === 'family' && family) return <FamilyTerms family={family} style={type.caption} />
  if (method !== 'card' || !card || amountCents === undefined) return null
  return <CardFee amountCents={amountCents} feeBps={card.feeBps} />
}

/** Why the family isn't among the choices, where only the place is the reason. */
export function FamilyCantPayHere({ payer }: { payer?: string }) {
  if (!payer) return null
  return (
    <Text style={type.caption}>
      {`${payer} can’t pay here — ZUVO hasn’t checked this place’s papers yet.`}
    </Text>
  )
}

function CardFee({ amountCents, feeBps }: { amountCents: number; feeBps: number }) {
  const t = useT()
  const charged = cardCharged(amountCents, feeBps)
  return (
    <Prose style={type.caption}>
      {t('Visa or Mastercard on Paystack’s secure page. Card fee {fee} added — {total} in all.', {
        fee: formatKes(charged - amountCents),
        total: formatKes(charged),
      })}
    </Prose>
  )
}
