/*
 * Shows an event's date picker, its ticket types for the chosen date, the host's button for
 * editing them and the contributions card. The parent owns the choice: a tap goes out through
 * onPickDate, and comingId or dateError come back as props. Until the parent answers, the
 * selection rests on the date that the loaded tiers belong to.
 */
import { router } from 'expo-router'
import { ActivityIndicator, StyleSheet, View, type ViewProps } from 'react-native'

import type { Adventure } from '@/core/api/records/activity'
import { whenText } from '@/core/format/dates'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { space } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { EVENT_COLOR } from '@/entities/activity/looks'

import { datesAhead, hasTicketTypes } from './adventure'
import { ContributionsCard } from './ContributionsCard'
import { EventTiers } from './EventTiers'

type TicketTypesProps = {
  a: Adventure
  onPickDate: (dateId: string) => void
  /** The chosen date, while its ticket types are still to come. */
  comingId?: string
  /** Why they aren't there. */
  dateError?: string
  /**
   * Goes to the outer View, so it is not attached while the component returns null.
   */
  onLayout: ViewProps['onLayout']
}

/** What tickets an event has, for one of its dates, and what its cause has been given. */
export function TicketTypes(props: TicketTypesProps) {
  const { a, onPickDate, comingId, dateError, onLayout } = props
  // Finished and called-off dates are left out, so a wanted id among those finds nothing and the
  // first date ahead takes its place. With no dates ahead, selected is undefined.
  const dates = datesAhead(a, useNow(60_000))
  // Whoever presses "Get" before they are there means the chosen date, too.
  const selected = dates.find(({ id }) => id === (comingId ?? a.tierSessionId)) ?? dates[0]
  const tiered = hasTicketTypes(a)
  // Lets the host in before any ticket type exists, which is how the first one gets added.
  const canAdd = a.isHost && a.ticketing
  // One reason is enough for an event to show the block: ticket types, a host who may add them, or
  // contributions. Other kinds get nothing.
  if (a.kind !== 'event' || !(tiered || canAdd || a.contributions)) return null
  return (
    <View style={styles.block} onLayout={onLayout}>
      {tiered && dates.length > 1 ? (
        <View style={styles.dates}>
          <View style={styles.heading}>
            <Heading>Pick a date</Heading>
            {comingId ? <ActivityIndicator size="small" color={EVENT_COLOR} /> : null}
          </View>
          <Choices
            sideways
            values={dates.map(({ id }) => id)}
            labelOf={(id) => whenText(dates.find((date) => date.id === id)?.startAt ?? '')}
            color={EVENT_COLOR}
            selected={selected?.id}
            onPick={onPickDate}
          />
          <ErrorText>{dateError}</ErrorText>
        </View>
      ) : null}
      <EventTiers a={a} sessionId={a.status === 'active' ? selected?.id : undefined} />
      {canAdd ? (
        <Button
          variant="secondary"
          title={tiered ? '✏️ Edit ticket types' : '🎟️ Add ticket types (Regular, VIP…)'}
          onPress={() => router.push({ pathname: '/event/tiers', params: { adventureId: a.id } })}
        />
      ) : null}
      <ContributionsCard a={a} />
    </View>
  )
}

const styles = StyleSheet.create({
  block: { gap: space.lg },
  dates: { gap: space.sm },
  heading: { flexDirection: 'row', gap: space.sm },
})
