import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { postOnce } from '@/core/api/client'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Locked } from '@/core/ui/locked'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { usePaying } from '@/entities/payment/usePaying'
import { BOOST_DEFAULT_BPS, kes, PROMOTION_ATTRIBUTION_DAYS, formatKes } from '@/rules'

import type { PromoteCardProps, StartProps } from './FeaturedCard'
import { nounOf, problemText, runningOf } from './options'
import { Running } from './Running'
import { usePromoting } from './usePromoting'
import { useStartNews } from './useStartNews'

const SAMPLE_CENTS = kes(10_000)

/** More sponsored spots, paid with a part of the bookings that they bring. */
export function BoostCard({ promoted, options }: PromoteCardProps) {
  const running = runningOf(options, 'boost')
  const isListing = nounOf(options) === 'listing'
  const tellStarted = useStartNews(running, 'Boost is on')
  return (
    <Card style={styles.card}>
      <Caption>BOOST · PAY ONLY ON RESULTS</Caption>
      <Heading size="h2">Show up in more sponsored spots</Heading>
      <Prose style={type.bodyS}>
        {isListing
          ? `Nothing to pay now. When someone taps your sponsored card and books within ${PROMOTION_ATTRIBUTION_DAYS} days, the extra % of the rental is taken from that booking’s payout. A higher % shows you more often.`
          : `Nothing to pay now. When someone taps your sponsored card and buys a ticket within ${PROMOTION_ATTRIBUTION_DAYS} days, the extra % of the ticket is taken from your earnings for that date (nothing if the ticket is refunded). A higher % shows you more often.`}
      </Prose>
      {running ? (
        <Running
          promoted={promoted}
          promotion={running}
          title={`${running.status === 'paused' ? '⏸ Paused' : '✓ Boost on'} · ${running.boostLabel} per promoted booking`}
        />
      ) : (
        <StartBoost promoted={promoted} options={options} tellStarted={tellStarted} />
      )}
    </Card>
  )
}

function StartBoost({ promoted, options, tellStarted }: StartProps) {
  const { boostOptions } = options
  const problem = problemText(options)
  const [bps, setBps] = useState<number>(BOOST_DEFAULT_BPS)
  const { isDue, which, body, refresh } = usePromoting(promoted, 'boost')
  const { pay, busy, error, wish } = usePaying(isDue, which)
  const labelOf = (level: number) => boostOptions.find((one) => one.bps === level)?.label ?? ''

  const start = () =>
    pay(async () => {
      await postOnce('/promotions', { ...body, boost_bps: bps }, wish)
      await refresh()
      tellStarted('You pay the extra only on bookings that came from a sponsored card.')
    })

  return (
    <Locked value={busy}>
      <Choices
        values={boostOptions.map((option) => option.bps)}
        labelOf={(level) => `+${labelOf(level)}`}
        selected={bps}
        onPick={setBps}
        caption={`Example: a ${formatKes(SAMPLE_CENTS)} booking from a sponsored card costs you ${formatKes((SAMPLE_CENTS * bps) / 10_000)} extra.`}
      />
      <ErrorText>{error}</ErrorText>
      <Missing>{problem}</Missing>
      <Button
        title={`Start Boost at +${labelOf(bps)}`}
        loading={busy}
        disabled={problem !== null}
        onPress={() => void start()}
      />
    </Locked>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
