import { StyleSheet, Text, View } from 'react-native'

import type { Booking, SharedPrice } from '@/core/api/records/booking'
import { useT } from '@/core/i18n/language'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { bookingTime } from '@/entities/booking/bookingTime'
import { MINUTE_MS, formatKes } from '@/rules'

import { holdLeftMs, holdText } from './payment'

const HURRY_MS = 2 * MINUTE_MS

type PayTotalProps = {
  booking: Booking
  now: number
  /** A company pays a part of it. */
  coPay?: SharedPrice
}

/** What is being paid for, what is left to pay of it, and how long it is kept. */
export function PayTotal({ booking, now, coPay }: PayTotalProps) {
  const t = useT()
  const { totalCharged, sponsorPaidCents = 0, walletCreditApplied = 0, balanceDue = 0 } = booking
  const paidCents = sponsorPaidCents + walletCreditApplied
  return (
    <View style={styles.total}>
      <View style={styles.what}>
        <Heading size="h2" style={styles.title}>
          {booking.listing?.title ?? t('Your booking')}
        </Heading>
        <Prose style={styles.when}>{bookingTime(booking)}</Prose>
      </View>
      <Text style={type.caption}>{t('TOTAL TO PAY')}</Text>
      <Prose style={styles.amount}>
        {formatKes(coPay ? coPay.youPayCents : totalCharged - paidCents)}
      </Prose>
      {coPay ? (
        <Prose style={styles.note}>
          {t('{company} pays the other {amount}', {
            company: coPay.company.name,
            amount: formatKes(coPay.companyPaysCents),
          })}
        </Prose>
      ) : null}
      {sponsorPaidCents > 0 ? (
        <Prose style={styles.note}>
          {t('{paid} of {total} already paid by sponsors', {
            paid: formatKes(sponsorPaidCents),
            total: formatKes(totalCharged),
          })}
        </Prose>
      ) : null}
      {balanceDue > 0 ? (
        <Prose style={styles.note}>
          {`${formatKes(totalCharged - paidCents - balanceDue)} deposit now · ${formatKes(balanceDue)} later`}
        </Prose>
      ) : null}
      <View style={[styles.hold, holdLeftMs(booking, now) < HURRY_MS && styles.hurry]}>
        <Text style={styles.holdText}>{holdText(t, booking, now)}</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  total: { alignItems: 'center', gap: space.xs },
  what: { gap: space.xs, marginBottom: space.md },
  title: { textAlign: 'center' },
  when: { ...type.bodyS, textAlign: 'center', fontVariant: ['tabular-nums'] },
  note: { ...type.bodyS, textAlign: 'center' },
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
