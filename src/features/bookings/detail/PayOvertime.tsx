import { useMutation, useQueryClient } from '@tanstack/react-query'
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native'

import { api, needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { refresh } from '@/core/cache/refresh'
import { formatKes } from '@/core/format'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { colors, space, type } from '@/core/ui/theme'
import { PAYMENT_FAILURE } from '@/entities/payment/attempt'
import { usePayFrom } from '@/entities/payment/usePayFrom'

import { useBookingPayment } from '../session/useBookingPayment'

/** Lets a renter pay for having been late. */
export function PayOvertime({ bookingId, owedCents }: { bookingId: string; owedCents: number }) {
  const client = useQueryClient()
  const { picker, body, valid } = usePayFrom()
  const prompt = useMutation({
    mutationFn: () =>
      needReply(
        api<{ attempt_id: string }>(
          'POST',
          `/bookings/${encodeURIComponent(bookingId)}/overtime/pay`,
          body,
        ),
      ),
    // It may be paid already, or settled with the owner.
    onError: () => void refresh(client, 'booking', bookingId),
  })
  const { isPaid, isWaiting, failed } = useBookingPayment(
    bookingId,
    prompt.data?.attempt_id ?? null,
  )

  // The booking still says that it is owed until it has been read again.
  if (isPaid) return <Text style={styles.paid}>Overtime paid ✓</Text>
  return (
    <View style={styles.block}>
      {isWaiting ? (
        <View aria-live="polite" style={styles.waiting}>
          <ActivityIndicator color={colors.mpesa} />
          <Text style={styles.prompt}>Check your phone — enter your M-Pesa PIN.</Text>
        </View>
      ) : (
        <View>
          {picker}
          <Button
            variant="mpesa"
            title={`Pay ${formatKes(owedCents)} with M-Pesa`}
            loading={prompt.isPending}
            disabled={!valid}
            onPress={() => prompt.mutate()}
          />
        </View>
      )}
      {prompt.error ? <ErrorText>{errorMessage(prompt.error)}</ErrorText> : null}
      {failed ? (
        <ErrorText>
          {PAYMENT_FAILURE[failed]?.title ?? 'Payment didn’t go through'} — try again.
        </ErrorText>
      ) : null}
      <Text style={type.caption}>You can’t make new bookings until this is paid.</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  block: { gap: space.sm, marginTop: space.sm },
  waiting: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: 56 },
  prompt: { ...type.label, flex: 1 },
  paid: { ...type.h3, color: colors.success },
})
