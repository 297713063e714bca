import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'
import { StyleSheet, View } from 'react-native'

import type { Booking, SharedPrice } from '@/core/api/records/booking'
import { refresh } from '@/core/cache/refresh'
import { Button } from '@/core/ui/Button'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { usePaymentAttempt } from '@/entities/payment/attempt'
import { useCoPay } from '@/entities/payment/coPay'
import { PaymentFailed } from '@/entities/payment/PaymentFailed'
import { PromptSent } from '@/entities/payment/PromptSent'
import { WaitsForApproval } from '@/entities/payment/WaitsForApproval'
import { formatKes } from '@/rules'

/** Who has yet to pay for a held booking, and the way to do so. */
export function Unpaid({ booking }: { booking: Booking }) {
  const { id, waitsForApproval, holdExpiresAt } = booking
  const coPay = useCoPay(booking)
  if (waitsForApproval) return <WaitsForApproval what="Your time" until={holdExpiresAt} />
  return (
    <View style={styles.block}>
      {coPay ? <OwnPart bookingId={id} coPay={coPay} /> : null}
      <Button
        variant="mpesa"
        title="Complete payment"
        onPress={() => router.push({ pathname: '/pay/[bookingId]', params: { bookingId: id } })}
      />
    </View>
  )
}

/** How far the person's part of a price is that a company shares. */
function OwnPart({ bookingId, coPay }: { bookingId: string; coPay: SharedPrice }) {
  const { attemptId, company, youPayCents, companyPaysCents } = coPay
  const client = useQueryClient()
  const { status, failed } = usePaymentAttempt(attemptId)
  const showPaid = useEffectEvent(() => void refresh(client, 'booking', bookingId))
  useEffect(() => {
    if (status === 'succeeded') showPaid()
  }, [status])

  const [own, theirs] = [youPayCents, companyPaysCents].map(formatKes)
  return (
    <>
      {status === 'initiated' ? <PromptSent why={`to pay ${own}`} /> : null}
      <PaymentFailed code={failed} />
      <Prose style={type.bodyS}>{`You pay ${own}, ${company.name} the other ${theirs}.`}</Prose>
    </>
  )
}

const styles = StyleSheet.create({ block: { gap: space.md } })
