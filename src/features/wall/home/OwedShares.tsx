import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { useIsFocused } from 'expo-router'
import { useEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { api, at, postOnce } from '@/core/api/client'
import type { OwedShare, ShareAsked } from '@/core/api/records/split'
import { readAgain } from '@/core/cache/readAgain'
import { formatDate, formatTime } from '@/core/format/dates'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { usePaymentAttempt } from '@/entities/payment/attempt'
import { PaymentFailed } from '@/entities/payment/PaymentFailed'
import { usePayFrom } from '@/entities/payment/usePayFrom'
import { usePaying } from '@/entities/payment/usePaying'
import { formatKes } from '@/rules'

/** By then the payer has entered the PIN, or let the prompt go. */
const ANSWERED_AFTER_MS = 15_000

const owedQuery = queryOptions({
  queryKey: ['splits', 'mine'],
  queryFn: () => api<OwedShare[]>('GET', '/splits/mine'),
})

/** What the person still owes teammates who have paid for a game. */
export function OwedShares() {
  /** The last one that the person asked a prompt for; until then the first, which came with one. */
  const [sent, setSent] = useState<OwedShare | null>(null)
  const [isWaiting, setWaiting] = useState(false)
  const [attemptId, setAttemptId] = useState<string>()
  const { failed } = usePaymentAttempt(attemptId)
  const focused = useIsFocused()
  const isSent = ({ memberId }: OwedShare) => memberId === sent?.memberId
  const { data: shares = [] } = useQuery({
    ...owedQuery,
    // A slow PIN counts too, when the share can be paid again already.
    refetchInterval: ({ state }) =>
      focused && state.data?.length ? (isWaiting ? 3_000 : 15_000) : false,
  })
  if (!sent && shares[0]) setSent(shares[0])
  const { body, valid, to, picker } = usePayFrom()
  const client = useQueryClient()
  const tried = useRef<OwedShare>(null)
  /** The same, for what is drawn. */
  const [triedId, setTriedId] = useState<string>()
  const paying = usePaying(async () => {
    const owed = await readAgain(client, owedQuery)
    const isDue = owed.some(({ memberId }) => memberId === tried.current?.memberId)
    // Paid, though only the answer to it got lost.
    if (!isDue) setSent(tried.current)
    return isDue
  })

  useEffect(() => {
    if (!isWaiting) return
    // Whatever is still owed then can be paid again.
    const timer = setTimeout(() => setWaiting(false), ANSWERED_AFTER_MS)
    return () => clearTimeout(timer)
  }, [isWaiting, sent])

  const pay = (share: OwedShare) => {
    tried.current = share
    setTriedId(share.memberId)
    return paying.pay(async () => {
      setAttemptId(undefined)
      const path = at`/bookings/${share.bookingId}/split/pay`
      const asked = await postOnce<ShareAsked>(path, body, {
        ...paying.wish,
        // Not every server names its prompt: an old one looks the same as a new one then.
        isOver: (reply: ShareAsked) =>
          reply.attempt_id !== undefined && (paying.wish.isOver?.(reply) ?? false),
      })
      setAttemptId(asked?.attempt_id)
      setSent(share)
      setWaiting(true)
    })
  }

  if (shares.length === 0 && !sent) return null
  return (
    <View style={styles.shares}>
      {paying.error && shares.some(({ memberId }) => memberId === triedId) ? (
        <ErrorText>{paying.error}</ErrorText>
      ) : null}
      {sent && !shares.some(isSent) ? (
        <Card style={styles.card}>
          <Live>
            <Prose style={type.h3}>{`✅ Your share for ${sent.listing} is settled`}</Prose>
          </Live>
        </Card>
      ) : null}
      {shares.map((share) => {
        const { memberId, amount, organiser, listing, startDatetime } = share
        return (
          <Card key={memberId} style={styles.card}>
            <Caption color={colors.good}>YOUR SHARE</Caption>
            <Heading>{`${formatKes(amount)} to ${organiser}`}</Heading>
            <Prose style={type.bodyS}>
              {`${listing} · ${formatDate(startDatetime)} ${formatTime(startDatetime)}`}
            </Prose>
            {isWaiting && !failed && isSent(share) ? (
              <Prose style={styles.sent}>{`Check ${to} for the M-Pesa prompt.`}</Prose>
            ) : (
              <>
                {picker}
                {isSent(share) ? <PaymentFailed code={failed} /> : null}
                <Button
                  variant="mpesa"
                  title={`Pay ${formatKes(amount)} with M-Pesa`}
                  disabled={!valid}
                  loading={paying.busy}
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
