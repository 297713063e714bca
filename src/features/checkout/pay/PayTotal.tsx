import { StyleSheet, Text, View } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { formatKes } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { MINUTE_MS } from '@/rules'

import { holdLeftMs, holdText } from './payment'

const HURRY_MS = 2 * MINUTE_MS

/** What the booking costs, and how long its slot is kept. */
export function PayTotal({ booking, now }: { booking: Booking; now: number }) {
  const t = useT()
  const { totalCharged, sponsorPaidCents = 0 } = booking
  return (
    <View style={styles.total}>
      <Text style={type.caption}>{t('TOTAL TO PAY')}</Text>
      <Text style={styles.amount}>{formatKes(totalCharged - sponsorPaidCents)}</Text>
      {sponsorPaidCents > 0 ? (
        <Text style={type.bodyS}>
          {t('{paid} of {total} already paid by sponsors', {
            paid: formatKes(sponsorPaidCents),
            total: formatKes(totalCharged),
          })}
        </Text>
      ) : null}
      <View style={[styles.hold, holdLeftMs(booking, now) < HURRY_MS && styles.hurry]}>
        <Text style={styles.holdText}>{holdText(t, booking, now)}</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  total: { alignItems: 'center', gap: space.xs },
  amount: { ...type.displayXL, fontVariant: ['tabular-nums'] },
  hold: {
    marginTop: space.sm,
    paddingHorizontal: space.lg,
    paddingVertical: space.sm,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
  },
  hurry: { backgroundColor: colors.amberSoft },
  holdText: { ...type.label, fontFamily: font.semibold, fontVariant: ['tabular-nums'] },
})
