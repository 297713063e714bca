/*
 * Renders the top of an activity's page and, separately, a notice for hosts whose fundraiser is
 * not approved yet. TitleBlock works from the activity alone: status decides whether posting to
 * the wall is offered and whether a status line appears under the price. CauseReview looks at the
 * review of the contributions instead, so the two can appear independently.
 */
import { StyleSheet, Text, View } from 'react-native'

import type { Adventure, AdventureStatus } from '@/core/api/records/activity'
import { joined } from '@/core/format/lines'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'
import { kindBadge } from '@/entities/activity/looks'
import { priceLine } from '@/entities/activity/tileText'
import { SaveHeart } from '@/entities/listing/SaveHeart'
import { PostToWall } from '@/entities/post/PostToWall'
import { durationLabel } from '@/rules'

/**
 * Partial because "active" never reads it and a status without an entry is shown as "Ended". A new
 * status that means something else needs its own line here.
 */
const STATUS_TEXT: Partial<Record<AdventureStatus, string>> = {
  paused: 'Paused — not taking new people',
  pending_review: 'Waiting for ZUVO’s approval',
  rejected: 'Not approved',
}

function factsOf(a: Adventure): string {
  // The && keeps a unit from standing beside a missing figure: a distance of 12 gives "12 km",
  // while null or 0 is handed on as it is, without "km".
  const facts = [
    a.typeLabel,
    durationLabel(a.durationMins),
    a.distanceKm && `${a.distanceKm} km`,
    a.elevationM && `↑ ${a.elevationM} m`,
    a.minAge && `${a.minAge}+`,
  ]
  return joined(...facts)
}

/** What the activity is, how hard, and what it costs. */
export function TitleBlock({ a }: { a: Adventure }) {
  // Can be empty, in which case the price stands without a tag.
  const badge = kindBadge(a)
  return (
    <View style={styles.block}>
      <View style={styles.top}>
        <Heading size="h1" style={styles.title}>
          {a.title}
        </Heading>
        {a.status === 'active' ? <PostToWall kind="adventure" id={a.id} title={a.title} /> : null}
        <SaveHeart kind="adventure" id={a.id} plain />
      </View>
      <Prose style={type.bodyS}>{factsOf(a)}</Prose>
      <View style={styles.price}>
        {badge ? (
          <Text style={[type.tag, { color: badge.color }]}>{badge.text.toUpperCase()}</Text>
        ) : null}
        <Prose style={[type.title, a.priceCents === 0 && { color: colors.good }]}>
          {priceLine(a, 'Any amount')}
        </Prose>
        {a.rating ? (
          <Text style={type.bodyS}>{`★ ${a.rating.toFixed(1)} (${a.reviewCount})`}</Text>
        ) : null}
      </View>
      {a.status === 'active' ? null : (
        <Text style={styles.status}>{STATUS_TEXT[a.status] ?? 'Ended'}</Text>
      )}
    </View>
  )
}

/** Tells a host how ZUVO judges the cause. */
export function CauseReview({ a: { isHost, contributions, ticketing } }: { a: Adventure }) {
  const review = contributions?.review
  // Past this line the viewer is the host and contributions exists, which the reads below rely on.
  if (!isHost || !review || review === 'approved') return null
  // Whatever is neither approved nor pending is worded as a refusal, in the error tint.
  const isPending = review === 'pending'
  // With ticketing on, the event already sells and only contributions wait; without it, the whole
  // fundraiser stays hidden. The host is told which of the two applies.
  const pending = ticketing
    ? 'Tickets are on sale. Contributions open once we’ve checked the cause — usually within a few hours.'
    : 'It’s hidden until we’ve checked the cause — usually within a few hours. We’ll notify you.'
  // Uses || so that an empty note, too, gives way to the standard sentence. Only the refusal shows
  // it.
  const note = contributions.reviewNote || 'See the note from ZUVO.'
  return (
    <Card style={{ backgroundColor: isPending ? colors.amberTint : colors.errorTint }}>
      <Heading>
        {isPending ? '⏳ ZUVO is reviewing your fundraiser' : '✋ Your fundraiser wasn’t approved'}
      </Heading>
      <Text style={type.body}>
        {isPending ? pending : `${note} Edit the title, story or goal and it goes back for review.`}
      </Text>
    </Card>
  )
}

const styles = StyleSheet.create({
  block: { gap: space.xs },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: space.md },
  title: { flex: 1 },
  price: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.md },
  status: { ...type.body, fontFamily: font.semibold, color: colors.amber },
})
