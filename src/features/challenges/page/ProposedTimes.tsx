import { StyleSheet, Text, View } from 'react-native'

import type { Slot } from '@/core/api/records/challenge'
import { formatDate, formatTime } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { isSure } from '@/core/ui/dialog'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { MINUTE_MS } from '@/rules'

import { isPast, slotLabel, termsOf } from '../looks'
import type { BlockProps } from './ChallengeScreen'

/** The times on the table, for whoever is to answer as buttons. Those that have passed stay in sight. */
export function ProposedTimes({ challenge, moves, isMyMove }: BlockProps & { isMyMove: boolean }) {
  const now = useNow(MINUTE_MS)
  const { slots, status, expiresAt } = challenge
  const accept = async (slot: Slot, index: number) => {
    const message = termsOf(challenge, slot)
    if (!(await isSure({ title: 'Accept this time?', message, yes: 'Accept', harmless: true }))) {
      return
    }
    await moves.make({
      name: 'accept',
      body: { slot_index: index },
      isDone: ({ agreedStart }) => agreedStart === slot.start,
    })
  }
  const whose = status === 'open' ? 'Open' : isMyMove ? 'Respond' : 'Waiting for a reply'
  return (
    <Card style={styles.card}>
      <Heading>{isMyMove ? 'Pick a time to accept' : 'Proposed times'}</Heading>
      <View style={styles.times}>
        {slots.map((slot, index) =>
          isMyMove ? (
            <Chip
              key={slot.start}
              whole
              label={`✓ ${slotLabel(slot)}`}
              accent={colors.forest}
              disabled={moves.busy || isPast(slot, now)}
              onPress={() => void accept(slot, index)}
            />
          ) : (
            <Text key={slot.start} style={[type.body, isPast(slot, now) && styles.past]}>
              {`• ${slotLabel(slot)}`}
            </Text>
          ),
        )}
      </View>
      <Prose style={type.caption}>
        {joined(whose, `expires ${formatDate(expiresAt)} ${formatTime(expiresAt)}`)}
      </Prose>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  times: { alignItems: 'flex-start', gap: space.md },
  past: { color: colors.muted, textDecorationLine: 'line-through' },
})
