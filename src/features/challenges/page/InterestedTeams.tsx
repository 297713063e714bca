import { StyleSheet, Text, View } from 'react-native'

import type { Challenge, Slot } from '@/core/api/records/challenge'
import { formatDate, formatTime } from '@/core/format/dates'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { isSure } from '@/core/ui/dialog'
import { Heading } from '@/core/ui/Heading'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { MINUTE_MS } from '@/rules'

import { isPast, slotLabel, termsOf } from '../looks'
import type { BlockProps } from './ChallengeScreen'

type Interest = Challenge['interests'][number]

/** Who would like to play: the challenger picks one of them, and a time. */
export function InterestedTeams({ challenge, moves }: BlockProps) {
  const now = useNow(MINUTE_MS)
  const { interests, slots } = challenge
  const pick = async ({ teamId, name }: Interest, slot: Slot, index: number) => {
    const message = termsOf(challenge, slot)
    if (!(await isSure({ title: `Play ${name}?`, message, yes: 'Confirm', harmless: true }))) return
    await moves.make({
      name: 'select',
      body: { team_id: teamId, slot_index: index },
      isDone: ({ challenged }) => challenged?.id === teamId,
    })
  }
  return (
    <Card style={styles.card}>
      <Heading>{`Interested teams (${interests.length})`}</Heading>
      {interests.length === 0 ? (
        <Text style={type.bodyS}>
          No takers yet. Teams browsing open challenges can ask to play you.
        </Text>
      ) : null}
      {interests.map((interest) => (
        <View key={interest.teamId} style={styles.team}>
          <View>
            <Text style={type.title}>{interest.name}</Text>
            <Text style={type.caption}>{`@${interest.handle}`}</Text>
          </View>
          {interest.message ? <Text style={styles.message}>{`“${interest.message}”`}</Text> : null}
          <View style={styles.times}>
            {slots.map((slot, index) => (
              <Chip
                key={slot.start}
                label={`Play ${formatDate(slot.start)} ${formatTime(slot.start)}`}
                aria-label={`Play ${interest.name} ${slotLabel(slot)}`}
                accent={colors.forest}
                disabled={moves.busy || isPast(slot, now)}
                onPress={() => void pick(interest, slot, index)}
              />
            ))}
          </View>
        </View>
      ))}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.lg },
  team: { gap: space.sm },
  message: { ...type.bodyS, fontStyle: 'italic' },
  times: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
