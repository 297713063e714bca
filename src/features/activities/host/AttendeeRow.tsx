import { memo } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { SessionAttendee } from '@/core/api/records/activity'
import { openLink } from '@/core/device/links'
import { formatTime } from '@/core/format/dates'
import { Button } from '@/core/ui/Button'
import { Prose } from '@/core/ui/Prose'
import { TextLink } from '@/core/ui/TextLink'
import { colors, font, space, type } from '@/core/ui/theme'

import { aboutAttendee, groupName } from './hostedDate'

export type AttendeeRowProps = {
  attendee: SessionAttendee
  /** People can be let in now. */
  isOpen: boolean
  /** Their check-in is on its way. */
  isWaiting: boolean
  onCheckIn: (ticketId: string) => void
}

// The list is read every few seconds, and most of it stays as it was.
/** One ticket on the host's list, for whoever comes without its code. */
export const AttendeeRow = memo(function AttendeeRow(props: AttendeeRowProps) {
  const { attendee, isOpen, isWaiting, onCheckIn } = props
  const { ticketId, name, checkedInAt, emergency } = attendee
  const { phone } = emergency
  return (
    <View style={styles.row}>
      <View style={styles.line}>
        <View style={styles.texts}>
          <Text style={type.title}>{groupName(attendee)}</Text>
          <Prose style={type.caption}>{aboutAttendee(attendee)}</Prose>
        </View>
        {checkedInAt ? <Prose style={styles.in}>{`✓ ${formatTime(checkedInAt)}`}</Prose> : null}
        {!checkedInAt && isOpen ? (
          <Button
            variant="secondary"
            title="Check in"
            aria-label={`Check in ${name}`}
            loading={isWaiting}
            style={styles.button}
            onPress={() => onCheckIn(ticketId)}
          />
        ) : null}
      </View>
      {phone ? (
        <TextLink
          title={`🆘 ${emergency.name} · ${phone}`}
          onPress={() => void openLink(`tel:${phone}`).catch(() => {})}
        />
      ) : null}
    </View>
  )
})

const styles = StyleSheet.create({
  row: {
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
    backgroundColor: colors.white,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  texts: { flex: 1 },
  in: { ...type.title, fontFamily: font.bold, color: colors.good },
  button: { minHeight: 44, minWidth: 100, paddingHorizontal: space.md },
})
