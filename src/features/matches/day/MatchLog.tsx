import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { Match, MatchEvent } from '@/core/api/records/match'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { isSure } from '@/core/ui/dialog'
import { Heading } from '@/core/ui/Heading'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { EVENT_ICON, eventText, opponentOf } from '@/entities/match/looks'

import { EVENTS } from '../events'
import type { Steps } from '../useSteps'

/** The way to the form. It knows the minute while the match is being played. */
export const LogChips = ({ matchId, minute }: { matchId: string; minute: number | null }) => (
  <Card style={styles.card}>
    <Heading>Log an event</Heading>
    <View style={styles.chips}>
      {EVENTS.map(({ type: kind, chip }) => (
        <Chip
          key={kind}
          label={`${EVENT_ICON[kind]} ${chip}`}
          onPress={() =>
            router.push({
              pathname: '/match/event',
              params: { id: matchId, type: kind, minute: String(minute ?? '') },
            })
          }
        />
      ))}
    </View>
  </Card>
)

type MatchLogProps = { match: Match; canRemove: boolean; steps: Steps }

/** What has happened so far. */
export function MatchLog({ match, canRemove, steps }: MatchLogProps) {
  const { id: matchId, home, events } = match
  const remove = async ({ id }: MatchEvent, line: string) => {
    const sure = await isSure({
      title: 'Remove this event?',
      message: line,
      yes: 'Remove',
      no: 'Keep',
    })
    if (!sure) return
    await steps.run(`undo ${id}`, {
      send: () => api('DELETE', at`/matches/${matchId}/events/${id}`),
      isDone: (now) => now.events.every((event) => event.id !== id),
    })
  }
  return (
    <Card style={styles.card}>
      <Heading>Match log</Heading>
      <View>
        {events.map((event) => {
          const line = eventText(event, event.side === 'home' ? home.name : opponentOf(match))
          if (line === null) return null
          const text = (
            <Prose style={[type.body, event.side === 'away' && styles.away]}>{line}</Prose>
          )
          return canRemove ? (
            <Pressable
              key={event.id}
              role="button"
              style={({ pressed }) => [
                styles.line,
                (pressed || steps.isRunning(`undo ${event.id}`)) && styles.pressed,
              ]}
              onLongPress={() => void remove(event, line)}
              longPressLabel="Remove"
            >
              {text}
            </Pressable>
          ) : (
            <View key={event.id} style={styles.line}>
              {text}
            </View>
          )
        })}
      </View>
      {canRemove ? <Text style={type.caption}>Long-press an event to remove it.</Text> : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  line: { minHeight: 44, justifyContent: 'center', paddingVertical: space.sm },
  pressed: { opacity: 0.5 },
  away: { textAlign: 'right' },
})
