import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import type { OwedShare } from '@/core/api/records/split'
import { formatDate, formatTime } from '@/core/format'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { colors, space, type } from '@/core/ui/theme'
import { usePayFrom } from '@/entities/payment/usePayFrom'
import { formatKes } from '@/rules'

/** By then the payer has entered the PIN, or let the prompt go. */
const ANSWERED_AFTER_MS = 15_000

const owedQuery = queryOptions({
  queryKey: ['splits', 'mine'],
  queryFn: () => api<OwedShare[]>('GET', '/splits/mine'),
})

/** What the person still owes teammates who have paid for a game. */
export function OwedShares() {
  const client = useQueryClient()
  const { data: shares = [] } = useQuery(owedQuery)
  const { body, valid, to, picker } = usePayFrom()
  const { run, busy, error } = useAction()
  const [sentId, setSentId] = useState<string | null>(null)

  useEffect(() => {
    if (!sentId) return
    const timer = setTimeout(() => {
      // Whatever is still owed then can be paid again.
      void client.invalidateQueries({ queryKey: owedQuery.queryKey }).then(() => setSentId(null))
    }, ANSWERED_AFTER_MS)
    return () => clearTimeout(timer)
  }, [sentId, client])

  const pay = ({ bookingId, memberId }: OwedShare) =>
    run(async () => {
      await api('POST', `/bookings/${encodeURIComponent(bookingId)}/split/pay`, body)
      setSentId(memberId)
    })

  if (shares.length === 0) return null
  return (
    <View style={styles.shares}>
      {error ? <ErrorText>{error}</ErrorText> : null}
      {shares.map((share) => {
        const { memberId, amount, organiser, listing, startDatetime } = share
        return (
          <Card key={memberId} style={styles.card}>
            <Caption color={colors.mpesa}>YOUR SHARE</Caption>
            <Text accessibilityRole="header" style={type.h3}>
              {`${formatKes(amount)} to ${organiser}`}
            </Text>
            <Text style={type.bodyS}>
              {`${listing} · ${formatDate(startDatetime)} ${formatTime(startDatetime)}`}
            </Text>
            {sentId === memberId ? (
              <Text style={styles.sent}>{`Check ${to} for the M-Pesa prompt.`}</Text>
            ) : (
              <>
                {picker}
                <Button
                  variant="mpesa"
                  title={`Pay ${formatKes(amount)} with M-Pesa`}
                  disabled={!valid}
                  loading={busy}
                  onPress={() => void pay(share)}
                />
              </>
            )}
          </Card>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  shares: { gap: space.md },
  card: { gap: space.sm, borderWidth: 1, borderColor: colors.mpesa },
  sent: { ...type.body, color: colors.good },
})
