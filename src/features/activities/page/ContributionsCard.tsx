import { StyleSheet, Text } from 'react-native'

import type { Adventure, Contributions } from '@/core/api/records/activity'
import { countOf, percentOf, shortHours } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Meter } from '@/core/ui/Meter'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'
import { EVENT_COLOR, EVENT_TINT } from '@/entities/activity/looks'
import {
  ADVENTURE_RELEASE_AFTER_MS,
  CONTRIBUTION_MIN_CENTS,
  EVENT_ORGANISER_FEE_BPS,
  formatKes,
} from '@/rules'

import { openContribute } from './open'

/** What an event's cause has been given so far. */
export function ContributionsCard({ a }: { a: Adventure }) {
  const { contributions, isHost } = a
  if (!contributions) return null
  const { raisedCents, goalCents, percent, contributors, recent } = contributions
  const share = percent === null ? '' : ` · ${percent}% of the goal`
  return (
    <Card style={styles.card}>
      <Caption color={EVENT_COLOR}>🤝 SUPPORT THE CAUSE</Caption>
      <Prose style={type.h2}>
        {formatKes(raisedCents)}
        <Prose style={type.bodyS}>
          {goalCents ? ` raised of ${formatKes(goalCents)}` : ' raised'}
        </Prose>
      </Prose>
      {percent === null ? null : (
        <Meter
          value={Math.max(2, percent)}
          of={100}
          color={EVENT_COLOR}
          ground={colors.white}
          height={8}
        />
      )}
      <Prose style={type.caption}>{`${countOf(contributors, 'contributor')}${share}`}</Prose>
      {recent.slice(0, isHost ? 50 : 5).map(({ name, amountCents, message }, index) => (
        <Prose key={index} numberOfLines={2} style={type.bodyS}>
          <Text style={styles.name}>{name}</Text>
          {` · ${formatKes(amountCents)}${message ? ` — “${message}”` : ''}`}
        </Prose>
      ))}
      {isHost ? (
        <Prose style={type.caption}>{hostNote(contributions)}</Prose>
      ) : contributions.open ? (
        <>
          <Button title="Contribute" onPress={() => openContribute(a.id)} style={styles.give} />
          <Prose style={type.caption}>
            {`Any amount from ${formatKes(CONTRIBUTION_MIN_CENTS)}, no fees added. Refunded if the event is cancelled.`}
          </Prose>
        </>
      ) : null}
    </Card>
  )
}

function hostNote({ open, review, raisedCents }: Contributions): string {
  if (open) {
    return `Contributions are paid to your ZUVO wallet ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after the event, less ZUVO’s ${percentOf(EVENT_ORGANISER_FEE_BPS)}.`
  }
  const hasGifts = raisedCents > 0
  if (review === 'pending') {
    const waits = hasGifts ? ' Until then, your payout waits.' : ''
    return `Contributions open once ZUVO approves the cause.${waits}`
  }
  if (review !== 'rejected') return 'Contributions are closed.'
  const returned = hasGifts
    ? ` What was given goes back ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after the event, unless it’s approved by then.`
    : ''
  return `Not approved — see the note above.${returned}`
}

const styles = StyleSheet.create({
  give: { marginTop: space.sm },
  card: { gap: space.xs, borderWidth: 1, borderColor: EVENT_COLOR, backgroundColor: EVENT_TINT },
  name: { fontFamily: font.semibold },
})
