import { StyleSheet, Text, View } from 'react-native'

import type { LinkedCalendar } from '@/core/api/records/calendar'
import { timeAgo } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { Card } from '@/core/ui/Card'
import { TextLink } from '@/core/ui/TextLink'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'

const howItStands = ({ error, syncedAt, events }: LinkedCalendar, now: number) => {
  if (error) return `Couldn’t read it: ${error}`
  return syncedAt
    ? `Read ${timeAgo(syncedAt, now)} · ${countOf(events, 'busy time')} blocked`
    : 'Not read yet'
}

type CalendarRowProps = {
  calendar: LinkedCalendar
  isGoing: boolean
  disabled: boolean
  onRemove: () => void
}

/** A linked calendar, when it was read and what it blocks. */
export const CalendarRow = ({ calendar, isGoing, disabled, onRemove }: CalendarRowProps) => (
  <Card style={styles.row}>
    <View style={styles.texts}>
      <Text style={type.title}>{calendar.label}</Text>
      <Text numberOfLines={2} style={[type.caption, calendar.error ? styles.wrong : null]}>
        {howItStands(calendar, useNow(60_000))}
      </Text>
    </View>
    <TextLink
      title={isGoing ? '…' : 'Remove'}
      label={`Remove ${calendar.label}`}
      danger
      disabled={disabled}
      onPress={onRemove}
    />
  </Card>
)

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md, paddingVertical: space.md },
  texts: { flex: 1 },
  wrong: { color: colors.error },
})
