import { useQueryClient } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { at, postOnce } from '@/core/api/client'
import type { ServiceVisit } from '@/core/api/records/booking'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { formatDate, formatTime } from '@/core/format/dates'
import { possessive } from '@/core/format/names'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { bookingQuery } from '@/entities/booking/queries'
import { PayByMpesa } from '@/entities/payment/PayByMpesa'
import { formatKes } from '@/rules'

type BalanceDueProps = {
  bookingId: string
  balance: NonNullable<ServiceVisit['balance']>
  isCustomer: boolean
}

/** What remains of the price after a deposit. Where no company pays it, the customer can any time. */
export function BalanceDue({ bookingId, balance, isCustomer }: BalanceDueProps) {
  const client = useQueryClient()
  const { dueCents, dueAt, company } = balance
  const amount = formatKes(dueCents)
  const due = `${formatDate(dueAt)} ${formatTime(dueAt)}`
  if (!isCustomer) {
    return (
      <Prose style={type.body}>{`Balance of ${amount} due from the customer by ${due}.`}</Prose>
    )
  }
  if (company?.canPay) {
    return (
      <Prose style={type.body}>
        {`The ${amount} balance is taken from ${company.name} before ${due} — no prompt.`}
      </Prose>
    )
  }
  const path = at`/bookings/${bookingId}/pay-balance`
  const showPaid = () => void refresh(client, 'booking', bookingId)
  return (
    <View style={styles.balance}>
      <Prose style={type.title}>{`Balance ${amount} — due by ${due}`}</Prose>
      <Text style={type.caption}>
        {company ? `${possessive(company.name)} wallet doesn’t have enough for it. ` : null}
        Not paid by then, the booking is cancelled and the deposit kept.
      </Text>
      <PayByMpesa
        amountCents={dueCents}
        ask={(phone, wish) => postOnce(path, phone, wish)}
        isDue={async () => {
          const { status, balanceDue = 0 } = await readAgain(client, bookingQuery(bookingId))
          const isDue = status === 'confirmed' && balanceDue > 0
          if (!isDue) showPaid()
          return isDue
        }}
        onPaid={showPaid}
        thanks="Balance paid ✓"
      />
    </View>
  )
}

const styles = StyleSheet.create({ balance: { gap: space.sm } })
