import { StyleSheet, Text, View } from 'react-native'

import type { Adventure, AdventureSession } from '@/core/api/records/activity'
import { mapsLink, openLink } from '@/core/device/links'
import { whenText } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { Card } from '@/core/ui/Card'
import { Pressable } from '@/core/ui/Pressable'
import { colors, emoji, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { addToCalendar } from '@/entities/activity/sharing'

import { datesAhead } from './adventure'

/** With more places than this, nobody has to hurry. */
const FEW_LEFT = 20

export const openMap = ({ latitude, longitude }: Adventure) => {
  if (latitude === null || longitude === null) return
  openLink(mapsLink({ lat: latitude, lng: longitude })).catch(() => {})
}

function goingText({ going, spotsLeft }: AdventureSession): string {
  if (spotsLeft <= 0) return `${going} going · sold out`
  return spotsLeft > FEW_LEFT ? `${going} going` : `${going} going · only ${spotsLeft} left`
}

/** When and where an event is, at a glance. */
export function EventFacts({ a }: { a: Adventure }) {
  const [next, ...more] = datesAhead(a, useNow(60_000))
  if (a.kind !== 'event' || !next) return null

  const isOnline = a.attendance === 'online'
  const hasPlace = a.latitude !== null
  const moreDates = more.length > 0 ? `+ ${countOf(more.length, 'more date')} · ` : ''
  const wayThere = a.attendance === 'hybrid' ? 'Or online · Open in Maps' : 'Open in Maps'
  const keepDate = () =>
    addToCalendar({
      title: a.title,
      startAt: next.startAt,
      endAt: next.endAt,
      where: hasPlace ? a.meetingPoint : 'Online',
      details: `${a.typeLabel} on ZUVO`,
    })

  return (
    <Card style={styles.card}>
      <Fact
        icon="📅"
        title={whenText(next.startAt)}
        sub={`${moreDates}Add to calendar`}
        label="Add to calendar"
        onPress={() => void keepDate()}
      />
      <Fact
        icon={isOnline ? '🌐' : '📍'}
        title={isOnline ? 'Online' : a.meetingPoint}
        sub={isOnline ? a.ticketing && 'Link in your ticket' : hasPlace && wayThere}
        onPress={hasPlace ? () => openMap(a) : undefined}
      />
      {a.ticketing ? <Fact icon="👥" title={goingText(next)} /> : null}
    </Card>
  )
}

type FactProps = {
  icon: string
  title: string
  sub?: string | false
  /** What a screen reader says of it. */
  label?: string
  onPress?: () => void
}

function Fact({ icon, title, sub, label, onPress }: FactProps) {
  return (
    <Pressable
      role={onPress ? 'button' : undefined}
      aria-label={label}
      disabled={!onPress}
      onPress={onPress}
      style={({ pressed }) => [styles.fact, pressed && styles.pressed]}
    >
      <Text aria-hidden style={emoji(20)}>
        {icon}
      </Text>
      <View style={styles.words}>
        <Text numberOfLines={2} style={type.title}>
          {title}
        </Text>
        {sub ? <Text style={[type.note, onPress && styles.link]}>{sub}</Text> : null}
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  fact: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 36 },
  pressed: { opacity: 0.7 },
  words: { flex: 1 },
  link: { color: colors.forestLight },
})
