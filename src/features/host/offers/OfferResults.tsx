import { StyleSheet, View } from 'react-native'

import type { OfferResult } from '@/core/api/records/offer'
import { countOf } from '@/core/format/figures'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { OFFER_KIND_LABEL, formatKes } from '@/rules'

function resultText({ kind, bookings, rentalCents, givenCents }: OfferResult): string {
  const name = kind === 'quiet_hours' ? 'Quiet hours' : (OFFER_KIND_LABEL[kind] ?? kind)
  const count = countOf(bookings, 'booking')
  const given = givenCents === 0 ? '' : ` · ${formatKes(givenCents)} given in discounts`
  return `${name}: ${count} · ${formatKes(rentalCents)} in rentals${given}`
}

/** Whether it was worth it, by kind of offer. */
export function OfferResults({ results }: { results: OfferResult[] }) {
  if (results.length === 0) return null
  return (
    <View style={styles.results}>
      <Heading size="h2">What offers brought in</Heading>
      {results.map((result) => (
        <Prose key={result.kind} style={type.body}>
          {resultText(result)}
        </Prose>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({ results: { gap: space.sm } })
