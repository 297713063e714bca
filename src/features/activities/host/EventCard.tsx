import { router, type Href } from 'expo-router'
import type { ComponentProps } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { HostedEvent } from '@/core/api/records/activity'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Meter } from '@/core/ui/Meter'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'
import { EVENT_COLOR, EVENT_TINT, typeIcon } from '@/entities/activity/looks'

import { eventLabel, nextText, payoutLine, raisedText, soldPercent } from './eventSales'

export type EventCardProps = {
  event: HostedEvent
  /** Its sales are being paused or resumed. */
  isBusy: boolean
  /** Those of one of the events are. */
  isLocked: boolean
  /** Why that failed. */
  error?: string
  onPause: (event: HostedEvent) => void
  onResume: (event: HostedEvent) => void
}

/** One of the organiser's events: how it sells, what it earns, and the ways into running it. */
export function EventCard({ event, error, ...actions }: EventCardProps) {
  const raised = raisedText(event)
  return (
    <Card style={styles.card}>
      <Head event={event} />
      {event.ticketing ? <Sales stats={event.stats} /> : null}
      {raised ? <Prose style={type.label}>{raised}</Prose> : null}
      <Prose style={type.caption}>{payoutLine(event.stats)}</Prose>
      <ErrorText>{error}</ErrorText>
      <Actions event={event} {...actions} />
    </Card>
  )
}

const pageOf = ({ id }: HostedEvent): Href => ({ pathname: '/adventure/[id]', params: { id } })

const Head = ({ event }: { event: HostedEvent }) => (
  <Pressable
    role="button"
    onPress={() => router.push(pageOf(event))}
    style={({ pressed }) => [styles.head, pressed && styles.pressed]}
  >
    <View style={styles.tile}>
      <Text style={emoji(26)}>{typeIcon(event.type)}</Text>
    </View>
    <View style={styles.wide}>
      <Text style={[type.tag, event.status === 'active' ? styles.runs : styles.waits]}>
        {eventLabel(event)}
      </Text>
      <Text style={type.h3}>{event.title}</Text>
      <Prose style={type.note}>{nextText(event.stats)}</Prose>
    </View>
  </Pressable>
)

function Sales({ stats }: { stats: HostedEvent['stats'] }) {
  const { ticketsSold, seats, checkedIn } = stats
  const percent = soldPercent(stats)
  return (
    <View style={styles.sales}>
      <View style={styles.line}>
        <Text style={[type.label, styles.wide]}>
          {`🎟️ ${ticketsSold} of ${seats} sold${checkedIn > 0 ? ` · ${checkedIn} checked in` : ''}`}
        </Text>
        <Text style={type.label}>{`${percent}%`}</Text>
      </View>
      <Meter
        value={ticketsSold > 0 ? Math.max(2, percent) : 0}
        of={100}
        color={EVENT_COLOR}
        ground={colors.page}
        height={8}
      />
    </View>
  )
}

type ActionsProps = Omit<EventCardProps, 'error'>

function Actions({ event, isBusy, isLocked, onPause, onResume }: ActionsProps) {
  const { id, title, status, ticketing, attendance, stats } = event
  const date = ticketing ? stats.nextSessionId : null
  const button = (
    words: string,
    onPress: () => void,
    more?: Partial<ComponentProps<typeof Button>>,
  ) => (
    <Button
      variant="secondary"
      title={words}
      aria-label={`${words}: ${title}`}
      style={styles.button}
      onPress={onPress}
      {...more}
    />
  )
  const asText = { variant: 'text' as const, style: [styles.button, styles.text] }
  const sales = { ...asText, loading: isBusy, disabled: isLocked }
  const open = (to: Href) => () => router.push(to)
  return (
    <View style={styles.actions}>
      {date
        ? button(
            '👥 Guests & check-in',
            open({ pathname: '/adventure/session/[id]', params: { id: date } }),
          )
        : null}
      {date && attendance !== 'online'
        ? button('📷 Scan', open({ pathname: '/adventure/scan', params: { sessionId: date } }))
        : null}
      {ticketing && status !== 'ended'
        ? button('🎟️ Ticket types', open({ pathname: '/event/tiers', params: { adventureId: id } }))
        : null}
      {status === 'active' ? button('⏸ Pause', () => onPause(event), sales) : null}
      {status === 'paused' ? button('▶️ Resume', () => onResume(event), sales) : null}
      {button('Open ›', open(pageOf(event)), asText)}
    </View>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md, marginBottom: space.lg },
  head: { flexDirection: 'row', gap: space.md },
  pressed: { opacity: 0.7 },
  tile: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    backgroundColor: EVENT_TINT,
  },
  wide: { flex: 1 },
  runs: { color: EVENT_COLOR },
  waits: { color: colors.amber },
  sales: { gap: space.sm },
  line: { flexDirection: 'row', gap: space.md },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  button: { minHeight: 44, paddingHorizontal: space.md },
  text: { paddingHorizontal: space.xs },
})
