import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useEffect, useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { formatDate, formatKes, formatTime } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { useOnFocus } from '@/core/nav/useOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'
import { Loading } from '@/core/ui/Loading'
import { colors, space, type } from '@/core/ui/theme'
import { saveDraft } from '@/entities/booking/drafts'
import { quoteQuery } from '@/entities/booking/queries'
import { useShowBreakdown } from '@/entities/payment/switches'
import { UnverifiedVenueNote } from '@/entities/payment/wellnessPlan'
import { myTeamsQuery } from '@/entities/team/queries'
import { canBookForTeam, groupOf, type ListingCategory } from '@/rules'

import { CancellationCard } from '../CancellationCard'
import { CheckoutBar, CheckoutContent, CheckoutPage } from '../CheckoutPage'
import { ChooseAnotherTime } from '../ChooseAnotherTime'
import { GateCard, gateFor } from '../GateCard'
import { PayWithCard } from '../PayWithCard'
import { useHold } from '../useHold'
import { usePayWith } from '../usePayWith'
import { confirmTitle, holdText } from './confirmWords'
import { HourlyPrice } from './HourlyPrice'
import { ChallengeNote, TeamChoice } from './TeamChoice'
import { problemOf, useConfirm } from './useConfirm'

type Route = {
  listingId: string
  start: string
  end: string
  title?: string
  category?: ListingCategory
  /** How many people or places, in digits. */
  spots?: string
  /** The pitch is for a challenge, booked by this team. */
  challengeId?: string
  teamId?: string
}

/** The last look at a time by the hour or day before it is held: what it costs and who pays. */
export function ReviewBooking() {
  const t = useT()
  const route = useLocalSearchParams<Route>()
  const { listingId, start, end, title, category, challengeId } = route
  const spots = Math.max(1, Number.parseInt(route.spots ?? '', 10) || 1)
  const time = { listingId, start, end, spots }

  const { me, refresh } = useAuth()
  // An identity or licence check may just have been passed.
  useOnFocus(() => void refresh().catch(() => {}))

  const isSports = category !== undefined && groupOf(category) === 'sports'
  const { data: mine } = useQuery({ ...myTeamsQuery, enabled: isSports })
  const teams = isSports ? (mine?.teams ?? []).filter(({ myRole }) => canBookForTeam(myRole)) : []
  const [chosenTeam, setChosenTeam] = useState<string>()
  const teamId = challengeId ? route.teamId : chosenTeam

  const holding = useHold()
  const { isHolding } = holding
  // Once held, the time keeps its price; a new quote could lack the credit that the hold used.
  const price = useQuery({ ...quoteQuery(time), enabled: !isHolding })
  const quote = price.data
  const payWith = usePayWith({ listingId, category, forTeam: teamId !== undefined })
  const showsFees = useShowBreakdown()

  const isForMatch = Boolean(challengeId || route.teamId)
  const totalCents = quote?.totalChargedCents
  useEffect(() => {
    if (totalCents === undefined || isForMatch || isHolding) return
    saveDraft({
      kind: 'hourly',
      listingId,
      title: title || 'Your booking',
      category,
      startAt: start,
      endAt: end,
      totalCents,
      params: {
        listingId,
        start,
        end,
        ...(title && { title }),
        ...(category && { category }),
        ...(spots > 1 && { spots: String(spots) }),
      },
    })
  }, [totalCents, isForMatch, isHolding, listingId, title, category, start, end, spots])

  const { press, busy, problem } = useConfirm({
    time,
    category,
    teamId,
    challengeId,
    shownCents: totalCents,
    refreshPrice: price.refetch,
    payWith,
    holding,
  })

  if (price.isLoading) return <Loading />

  const gate = me && gateFor(me, category)
  const needsCentre = Boolean(payWith.company?.costCentres.length) && !payWith.costCentre
  const quoteProblem = price.error && !quote ? problemOf(price.error) : null

  return (
    <CheckoutPage>
      <CheckoutContent>
        <View>
          <Text accessibilityRole="header" style={type.h1}>
            {title || t('Your booking')}
          </Text>
          <Text style={styles.slot}>{slotText(start, end)}</Text>
        </View>

        {challengeId ? (
          <ChallengeNote team={teams.find(({ id }) => id === teamId)} />
        ) : (
          <TeamChoice teams={teams} teamId={teamId} onChange={setChosenTeam} />
        )}
        {/* Here a team will say how its members share the price. */}

        {quoteProblem ? (
          <View style={styles.failed}>
            <ErrorText>{quoteProblem.text}</ErrorText>
            {quoteProblem.timeIsGone ? (
              <ChooseAnotherTime variant="secondary" listingId={listingId} />
            ) : (
              <Button
                variant="secondary"
                title={t('Try again')}
                onPress={() => void price.refetch()}
              />
            )}
          </View>
        ) : null}

        {quote ? (
          <>
            <HourlyPrice quote={quote} spots={spots} category={category} />
            {quote.cancellationSummary ? (
              <CancellationCard
                title={[t('CANCELLATION POLICY'), quote.cancellationPolicy?.toUpperCase()]
                  .filter(Boolean)
                  .join(' · ')}
                freeUntil={quote.freeCancellationUntil}
                freeText="Full rental refund until {when}"
                summary={quote.cancellationSummary}
                kept={
                  showsFees
                    ? t(
                        'Platform fee ({platform}) and protection fee ({protection}) are non-refundable if you cancel — even early.',
                        {
                          platform: formatKes(quote.platformFeeCents),
                          protection: formatKes(quote.protectionFeeCents),
                        },
                      )
                    : t(
                        'Platform and protection fees are non-refundable if you cancel — even early.',
                      )
                }
              />
            ) : null}
            {teamId ? null : (
              <UnverifiedVenueNote
                companies={payWith.memberships}
                category={category}
                plansPay={payWith.plansPay}
              />
            )}
            {payWith.familyRefused ? (
              <Text style={type.caption}>
                {`${payWith.familyRefused} can’t pay here — ZUVO hasn’t checked this place’s papers yet.`}
              </Text>
            ) : null}
            {payWith.choices > 1 ? (
              <PayWithCard
                payWith={payWith}
                totalCents={quote.totalChargedCents}
                listingId={listingId}
                category={category}
                start={start}
              />
            ) : null}
          </>
        ) : null}
        {gate ? <GateCard gate={gate} /> : null}
      </CheckoutContent>

      <CheckoutBar>
        {problem ? (
          <View>
            <ErrorText>{problem.text}</ErrorText>
            {problem.timeIsGone ? <ChooseAnotherTime variant="text" listingId={listingId} /> : null}
          </View>
        ) : null}
        <Button
          title={confirmTitle(t, payWith, totalCents)}
          loading={busy}
          disabled={!quote || Boolean(gate) || needsCentre}
          onPress={() => void press()}
        />
        {needsCentre ? (
          <Text style={styles.note}>Pick the cost centre this is for.</Text>
        ) : quote && !problem?.timeIsGone ? (
          <Text style={styles.note}>{holdText(t, payWith)}</Text>
        ) : null}
      </CheckoutBar>
    </CheckoutPage>
  )
}

/** "Tue, 12 Jan · 18:00 – 19:00". An end on another day names it. */
function slotText(start: string, end: string): string {
  const [from, to] = [formatDate(start), formatDate(end)]
  return `${from} · ${formatTime(start)} – ${to === from ? '' : `${to} `}${formatTime(end)}`
}

const styles = StyleSheet.create({
  slot: { ...type.body, color: colors.muted, fontVariant: ['tabular-nums'] },
  failed: { gap: space.md },
  note: { ...type.caption, textAlign: 'center' },
})
