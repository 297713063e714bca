import { StyleSheet, Text, View } from 'react-native'

import { formatKes } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { space, type } from '@/core/ui/theme'
import { FamilyTerms } from '@/entities/payment/FamilyTerms'
import { cardCharged } from '@/entities/payment/switches'
import type { ListingCategory } from '@/rules'

import { CompanyOptions } from './CompanyOptions'
import type { PayWith } from './usePayWith'

type PayWithCardProps = {
  payWith: PayWith
  totalCents: number
  listingId: string
  category?: ListingCategory
  start: string
}

/** Lets people choose who pays, where there is a choice. */
export function PayWithCard({ payWith, totalCents, ...booked }: PayWithCardProps) {
  const t = useT()
  const { teen, card, family, companies, company, method, chooseMethod, change } = payWith
  return (
    <Card style={styles.card}>
      <Text style={type.caption}>{t('PAY WITH')}</Text>
      <View style={styles.chips}>
        {teen ? null : (
          <Chip
            label="📱 M-Pesa"
            selected={method === 'mpesa'}
            onPress={() => chooseMethod('mpesa')}
          />
        )}
        {card ? (
          <Chip
            label={`💳 ${t('Card')}`}
            selected={method === 'card'}
            onPress={() => chooseMethod('card')}
          />
        ) : null}
        {family ? (
          <Chip
            label={`👨‍👧 ${t('{name} pays', { name: family.payer_name })}`}
            selected={method === 'family'}
            onPress={() => chooseMethod('family')}
          />
        ) : null}
        {companies.map(({ company: { id, name } }) => (
          <Chip
            key={id}
            label={`🏢 ${name}`}
            selected={id === company?.company.id}
            onPress={() => change({ companyId: id })}
          />
        ))}
      </View>

      {method === 'card' && card ? <CardFee totalCents={totalCents} feeBps={card.feeBps} /> : null}
      {method === 'family' && family ? <FamilyTerms family={family} style={type.caption} /> : null}
      {company ? (
        <CompanyOptions company={company} payWith={payWith} totalCents={totalCents} {...booked} />
      ) : null}
    </Card>
  )
}

function CardFee({ totalCents, feeBps }: { totalCents: number; feeBps: number }) {
  const t = useT()
  const charged = cardCharged(totalCents, feeBps)
  return (
    <Text style={type.caption}>
      {t('Visa or Mastercard on Paystack’s secure page. Card fee {fee} added — {total} in all.', {
        fee: formatKes(charged - totalCents),
        total: formatKes(charged),
      })}
    </Text>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
