import { StyleSheet, Text, View } from 'react-native'

import type { Offer } from '@/core/api/records/offer'
import { formatDate } from '@/core/format/dates'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { OFFER_KIND_LABEL } from '@/rules'

type RunningOfferProps = { offer: Offer; disabled: boolean; onEnd: () => void }

export function RunningOffer({ offer, disabled, onEnd }: RunningOfferProps) {
  const { kind, percent, windowMinutes, endsAt } = offer
  const label = OFFER_KIND_LABEL[kind] ?? kind
  const within = windowMinutes ? ` · within ${windowMinutes / 60} h` : ''
  return (
    <Card style={styles.card}>
      <View style={styles.words}>
        <Text style={type.title}>{`${label} · ${percent}% off${within}`}</Text>
        <Prose style={type.caption}>{`Until ${formatDate(endsAt)}`}</Prose>
      </View>
      <Button
        title="End"
        aria-label={`End ${label}`}
        variant="secondary"
        disabled={disabled}
        onPress={onEnd}
        style={styles.end}
      />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  words: { flex: 1 },
  end: { minHeight: 44, paddingHorizontal: space.lg },
})
