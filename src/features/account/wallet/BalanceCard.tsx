import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Payouts } from '@/core/api/records/wallet'
import { dateAndTime } from '@/core/format/dates'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Prose } from '@/core/ui/Prose'
import { colors, radius, space, type } from '@/core/ui/theme'
import { MIN_RENTER_WITHDRAWAL, formatKes } from '@/rules'

import { HIDDEN_BALANCE, useBalanceVisible } from '../balance'
import { BalanceEye } from '../BalanceEye'

type BalanceCardProps = {
  balanceCents: number
  /** Undefined while the server hasn’t said how it pays out. */
  payouts?: Payouts
  now: number
}

/** What the person can spend now, and the way to have it on M-Pesa. */
export function BalanceCard({ balanceCents, payouts, now }: BalanceCardProps) {
  const [visible] = useBalanceVisible()
  const paidAt = payouts?.next_weekly_payout_at
  // While payouts are held back, its day may pass.
  const nextPayoutAt = paidAt && Date.parse(paidAt) > now ? paidAt : null
  const isTooLittle = balanceCents < (payouts?.min_withdrawal_cents ?? MIN_RENTER_WITHDRAWAL)
  return (
    <View style={styles.card}>
      <Caption color={colors.softWhite}>AVAILABLE BALANCE</Caption>
      <View style={styles.line}>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.amount}>
          {visible ? formatKes(balanceCents) : HIDDEN_BALANCE}
        </Text>
        <BalanceEye color={colors.white} style={styles.eye} />
      </View>
      {nextPayoutAt ? (
        <Prose style={styles.note}>{`Next free weekly payout: ${dateAndTime(nextPayoutAt)}`}</Prose>
      ) : null}
      {isTooLittle || !nextPayoutAt ? (
        <Prose style={styles.note}>
          {`Withdraw to M-Pesa any time (minimum ${formatKes(MIN_RENTER_WITHDRAWAL)}).`}
        </Prose>
      ) : null}
      <Button
        variant="mpesa"
        title="Withdraw to M-Pesa"
        disabled={isTooLittle}
        style={styles.withdraw}
        onPress={() => router.push('/withdraw')}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  card: { backgroundColor: colors.forest, borderRadius: radius.lg, padding: space.lg },
  line: { flexDirection: 'row', alignItems: 'center' },
  amount: { ...type.displayXL, flex: 1, color: colors.white, fontVariant: ['tabular-nums'] },
  eye: { marginRight: -space.sm },
  note: { ...type.bodyS, color: colors.softWhite },
  withdraw: { marginTop: space.lg },
})
