import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { needReply, postOnce } from '@/core/api/client'
import type { PromotionOptions } from '@/core/api/records/promotion'
import { formatDate } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { useTellWhile } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { usePrompt, type Asked } from '@/entities/payment/usePrompt'
import { FEATURED_EVENT_LEAD_DAYS, formatKes } from '@/rules'

import type { Promoted } from '../queries'
import { problemText, runningOf } from './options'
import { Running } from './Running'
import { usePromoting } from './usePromoting'
import { useStartNews } from './useStartNews'

export type PromoteCardProps = { promoted: Promoted; options: PromotionOptions }

/** What starts one lives no longer than until it runs. */
export type StartProps = PromoteCardProps & { tellStarted: (message: string) => void }

/** The top spot of an area, for a fixed price. */
export function FeaturedCard({ promoted, options }: PromoteCardProps) {
  const { featured, groupLabel, area } = options
  const running = runningOf(options, 'featured')
  const purchase = usePurchase({ promoted, options })
  const group = groupLabel?.toLowerCase() ?? 'your category'
  const spots = featured ? ` ${featured.slotsLeft} of ${featured.slots} spots free here.` : ''
  return (
    <Card style={styles.card}>
      <Caption>
        {`FEATURED · ${featured?.perEvent ? 'ONE PRICE PER EVENT' : 'FIXED PRICE'}`}
      </Caption>
      <Heading size="h2">{`Top sponsored spot${area ? ` in ${area}` : ''}`}</Heading>
      <Text style={type.bodyS}>
        {`First among sponsored results for ${group} near ${area ?? 'you'}, and on the website’s area page.${spots}`}
      </Text>
      {running ? (
        <Running
          promoted={promoted}
          promotion={running}
          title={`✓ Featured until ${running.endsAt ? formatDate(running.endsAt) : '—'}`}
        />
      ) : featured?.active ? (
        <BuyFeatured featured={featured} options={options} purchase={purchase} />
      ) : (
        <Text style={type.body}>Featured isn’t available for this category right now.</Text>
      )}
    </Card>
  )
}

type Featured = NonNullable<PromotionOptions['featured']>

function untilEvent({ startsAt, endsAt }: Featured, now: number): string {
  if (!endsAt) return 'Add an upcoming date first.'
  const isLater = startsAt !== null && Date.parse(startsAt) > now
  const from = isLater
    ? `from ${formatDate(startsAt)} — at most ${FEATURED_EVENT_LEAD_DAYS / 7} weeks before`
    : 'starting now'
  return `Featured until your event starts (${formatDate(endsAt)}), ${from}.`
}

const UntilEvent = ({ featured }: { featured: Featured }) => (
  <Prose style={type.body}>{untilEvent(featured, useNow(60_000))}</Prose>
)

const weeksLabel = (weeks: number) => countOf(weeks, 'week')

/** Buys the top spot. Lives as long as the card does, to tell when the money has arrived. */
function usePurchase({ promoted, options }: PromoteCardProps) {
  const { featured, walletCents } = options
  const [chosenWeeks, setWeeks] = useState(1)
  const [payWith, setPayWith] = useState<'mpesa' | 'wallet'>('mpesa')
  const { isDue, which, body, refresh } = usePromoting(promoted, 'featured')
  const weeks = featured?.perEvent ? 1 : chosenWeeks
  const priceCents = (featured?.weekCents ?? 0) * weeks

  const tellStarted = useStartNews(runningOf(options, 'featured'), 'Featured is live 🚀')
  const prompt = usePrompt({
    isDue,
    which,
    onPaid: () => {
      void refresh()
      tellStarted('Your listing now shows first among sponsored results in its area.')
    },
  })
  const purchase = { ...body, weeks, pay_with: payWith }
  const payFromEarnings = () =>
    prompt.run(async () => {
      await postOnce('/promotions', purchase, prompt.wish)
      await refresh()
      tellStarted('Paid from your ZUVO earnings.')
    })
  const payByMpesa = () =>
    prompt.ask(async () => {
      const asked = postOnce<{ payment: Asked }>('/promotions', purchase, prompt.wish)
      return (await needReply(asked)).payment
    })
  useTellWhile(
    prompt.isWaiting,
    'Check your phone',
    `Enter your M-Pesa PIN to pay ${formatKes(priceCents)}. Featured starts as soon as it lands.`,
  )

  return {
    ...prompt,
    weeks,
    setWeeks,
    payWith,
    setPayWith,
    priceCents,
    isCovered: walletCents >= priceCents,
    buy: () => void (payWith === 'wallet' ? payFromEarnings() : payByMpesa()),
  }
}

type BuyFeaturedProps = {
  featured: Featured
  options: PromotionOptions
  purchase: ReturnType<typeof usePurchase>
}

function BuyFeatured({ featured, options, purchase }: BuyFeaturedProps) {
  const { perEvent, maxWeeks, slotsLeft } = featured
  const { walletCents } = options
  const problem = problemText(options)
  const { weeks, setWeeks, payWith, setPayWith, priceCents, isCovered } = purchase
  const { isWaiting, failed, busy, error, buy } = purchase
  // Another choice would show another price than the one that is being paid.
  const isLocked = busy || isWaiting

  return (
    <>
      {perEvent ? (
        <UntilEvent featured={featured} />
      ) : (
        <Choices
          values={Array.from({ length: maxWeeks }, (_, index) => index + 1)}
          labelOf={weeksLabel}
          selected={weeks}
          isOff={(count) => isLocked && count !== weeks}
          onPick={setWeeks}
        />
      )}
      <View style={styles.price}>
        <Prose style={type.amount}>{formatKes(priceCents)}</Prose>
        <Text style={type.caption}>incl. VAT</Text>
      </View>
      <Caption>PAY WITH</Caption>
      <Choices
        values={['mpesa', 'wallet'] as const}
        labelOf={(way) =>
          way === 'mpesa' ? 'M-Pesa' : `ZUVO earnings · ${formatKes(walletCents)}`
        }
        selected={payWith}
        isOff={(way) => (isLocked && way !== payWith) || (way === 'wallet' && !isCovered)}
        onPick={setPayWith}
      />
      {payWith === 'wallet' && !isCovered ? (
        <Prose style={styles.wrong}>Not enough in your ZUVO earnings — use M-Pesa.</Prose>
      ) : null}
      {slotsLeft <= 0 ? (
        <Text style={type.bodyS}>
          All Featured spots here are taken right now — try Boost, or check back in a few days.
        </Text>
      ) : null}
      <ErrorText>{error}</ErrorText>
      {failed ? <ErrorText>The M-Pesa payment didn’t go through. Try again.</ErrorText> : null}
      <Missing>{problem}</Missing>
      <Button
        variant={payWith === 'mpesa' ? 'mpesa' : 'primary'}
        title={
          isWaiting
            ? 'Waiting for M-Pesa…'
            : perEvent
              ? 'Feature this event'
              : `Feature for ${weeksLabel(weeks)}`
        }
        loading={busy}
        disabled={
          isWaiting ||
          problem !== null ||
          slotsLeft <= 0 ||
          (perEvent && !featured.endsAt) ||
          (payWith === 'wallet' && !isCovered)
        }
        onPress={buy}
      />
    </>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  price: { flexDirection: 'row', alignItems: 'baseline', gap: space.sm },
  wrong: { ...type.bodyS, color: colors.error },
})
