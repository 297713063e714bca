import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { postOnce } from '@/core/api/client'
import type { Promotion } from '@/core/api/records/promotion'
import { unbroken } from '@/core/format/lines'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Locked } from '@/core/ui/locked'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { usePaying } from '@/entities/payment/usePaying'
import { cpcTapsPerDay, kes, formatKes } from '@/rules'

import type { PromoteCardProps, StartProps } from './FeaturedCard'
import { chosenTerms, problemText, runningOf, tapChoices } from './options'
import { Running } from './Running'
import { usePromoting } from './usePromoting'
import { useStartNews } from './useStartNews'

const shillings = (amount: number) => formatKes(kes(amount))

/** Sponsored cards that cost something for each new person who taps them. */
export function TapCard({ promoted, options }: PromoteCardProps) {
  const running = runningOf(options, 'cpc')
  const tellStarted = useStartNews(running, 'Pay per tap is on')
  return (
    <Card style={styles.card}>
      <Caption>PAY PER TAP · YOU SET THE PRICE</Caption>
      <Heading size="h2">Pay only when someone taps</Heading>
      <Text style={type.bodyS}>
        Choose what one tap on your sponsored card is worth to you and a daily limit. Each new
        person who taps (once a day each) costs your bid, from your ZUVO earnings. A higher bid
        shows you more often. When the day’s limit is reached or your earnings run low, your card
        rests until tomorrow.
      </Text>
      {running ? (
        <RunningTaps promoted={promoted} options={options} promotion={running} />
      ) : (
        <StartTaps promoted={promoted} options={options} tellStarted={tellStarted} />
      )}
    </Card>
  )
}

function RunningTaps({
  promoted,
  options,
  promotion,
}: PromoteCardProps & { promotion: Promotion }) {
  const { change, busy, error } = usePromoting(promoted, 'cpc')
  const { bids, dailies } = tapChoices(options)
  const { status, spentTodayCents, chargedTaps, spentCents } = promotion
  const bidCents = promotion.bidCents ?? 0
  const dailyCents = promotion.dailyBudgetCents ?? 0
  const { walletCents } = options
  return (
    <Running
      promoted={promoted}
      promotion={promotion}
      title={`${status === 'paused' ? '⏸ Paused' : '✓ On'} · ${formatKes(bidCents)} a tap, up to ${formatKes(dailyCents)} a day`}
      figures={`Today ${formatKes(spentTodayCents)} of ${formatKes(dailyCents)} · ${chargedTaps} paid taps, ${formatKes(spentCents)} in all`}
    >
      {walletCents < bidCents ? (
        <Prose style={styles.rests}>
          {`Your ZUVO earnings (${unbroken(formatKes(walletCents))}) don’t cover a tap — your card is resting until more earnings come in.`}
        </Prose>
      ) : null}
      <Caption>CHANGE BID</Caption>
      <Choices
        values={bids}
        labelOf={shillings}
        selected={bidCents / 100}
        isOff={(bid) => busy || kes(bid) > dailyCents}
        onPick={(bid_kes) => change(promotion, { action: 'edit', bid_kes })}
      />
      <Caption>DAILY LIMIT</Caption>
      <Choices
        values={dailies}
        labelOf={shillings}
        selected={dailyCents / 100}
        isOff={(daily) => busy || kes(daily) < bidCents}
        onPick={(daily_kes) => change(promotion, { action: 'edit', daily_kes })}
      />
      <ErrorText>{error}</ErrorText>
    </Running>
  )
}

function StartTaps({ promoted, options, tellStarted }: StartProps) {
  const { walletCents } = options
  const problem = problemText(options)
  const [chosen, setChosen] = useState<{ bid?: number; daily?: number }>({})
  const { isDue, which, body, refresh } = usePromoting(promoted, 'cpc')
  const { pay, busy, error, wish } = usePaying(isDue, which)
  const choices = tapChoices(options)
  const { bid, daily } = chosenTerms(choices, chosen)
  const isCovered = walletCents >= kes(bid)

  const start = () =>
    pay(async () => {
      await postOnce('/promotions', { ...body, bid_kes: bid, daily_kes: daily }, wish)
      await refresh()
      tellStarted(
        `Each new person who taps your sponsored card costs ${shillings(bid)}, up to ${shillings(daily)} a day, from your ZUVO earnings.`,
      )
    })

  return (
    <Locked value={busy}>
      <Caption>YOUR BID PER TAP</Caption>
      <Choices
        values={choices.bids}
        labelOf={shillings}
        selected={bid}
        onPick={(next) => setChosen({ ...chosen, bid: next })}
      />
      <Caption>DAILY LIMIT</Caption>
      <Choices
        values={choices.dailies}
        labelOf={shillings}
        selected={daily}
        isOff={(limit) => limit < bid}
        onPick={(next) => setChosen({ ...chosen, daily: next })}
        caption={`Up to ${cpcTapsPerDay(bid, daily)} paid taps a day · from your ZUVO earnings (${formatKes(walletCents)})`}
      />
      {isCovered ? null : (
        <Text style={styles.wrong}>
          {`You need at least ${unbroken(shillings(bid))} in ZUVO earnings to start. Earnings from your bookings land there before each payout.`}
        </Text>
      )}
      <ErrorText>{error}</ErrorText>
      <Missing>{problem}</Missing>
      <Button
        title={`Start pay per tap at ${shillings(bid)}`}
        loading={busy}
        disabled={problem !== null || !isCovered}
        onPress={() => void start()}
      />
    </Locked>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  rests: { ...type.bodyS, color: colors.amber },
  wrong: { ...type.bodyS, color: colors.error },
})
