/*
 * Turns a start and end from the route into a priced booking that can be confirmed. The quote's
 * total feeds the payers, the draft, the one-time order and the button's title, so they speak of
 * the same amount. The team plan is worked out before the payers, because a split rules out family
 * payers. Both kinds of order are set up on each render, and the number of weeks picks which one
 * the button gets. Until the loading ends only a spinner is drawn.
 */
import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, View } from 'react-native'

import { track } from '@/core/analytics'
import type { BookingQuote } from '@/core/api/records/quote'
import { rangeText } from '@/core/format/dates'
import { useT } from '@/core/i18n/language'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Heading } from '@/core/ui/Heading'
import { Loading } from '@/core/ui/Loading'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { clearDraft } from '@/entities/booking/drafts'
import { quoteQuery, timeBody } from '@/entities/booking/queries'
import { FamilyMissing } from '@/entities/payment/FamilyTerms'
import { PayWith } from '@/entities/payment/PayWith'
import { UnverifiedVenueNote } from '@/entities/payment/wellnessPlan'
import { myTeamsQuery } from '@/entities/team/queries'
import { canBookForTeam, groupOf } from '@/rules'

import { AlreadyBooked, useOwnBooking } from '../AlreadyBooked'
import { ConfirmBar } from '../ConfirmBar'
import { behindGate, GateCard, gateFor } from '../GateCard'
import { FamilyCantPayHere, PayerTerms } from '../PayerTerms'
import { QuoteFailed } from '../QuoteFailed'
import { Timed } from '../Timed'
import { useHold } from '../useHold'
import { usePlaceAndPrice } from '../usePlaceAndPrice'
import { useReserve } from '../useReserve'
import { CompanyOptions } from './CompanyOptions'
import { confirmTitle, noteText } from './confirmWords'
import { HourlyCancellation } from './HourlyCancellation'
import { HourlyPrice } from './HourlyPrice'
import { PayPlan } from './PayPlan'
import { ChallengeNote, TeamChoice } from './TeamChoice'
import { useHourlyDraft } from './useHourlyDraft'
import { useHourlyPayers, type HourlyPayers } from './useHourlyPayers'
import { useTeamPlan } from './useTeamPlan'
import { useWeeklyOrder } from './useWeeklyOrder'

/**
 * These are claims for the compiler only: route parameters arrive as text and nothing checks them
 * at run time, so numbers must be parsed before use.
 */
type Route = {
  listingId: string
  start: string
  end: string
  /** How many people or places, in digits. */
  spots?: string
  /** The pitch is for a challenge, booked by this team. */
  challengeId?: string
  teamId?: string
}

/** The last look at a time by the hour or day before it is held: what it costs and who pays. */
export const ReviewBooking = () => (
  <Timed by={['start', 'end']}>
    <Review />
  </Timed>
)

/**
 * React needs the same hooks in the same order on each render, so a new hook has to go above the
 * early return for loading.
 */
function Review() {
  const t = useT()
  const route = useLocalSearchParams<Route>()
  const { listingId, start, end, challengeId } = route
  // A missing value becomes an empty text, which parses to NaN and so falls back to 1. '0' gives 1
  // by the same fallback, '-2' is raised to 1 by the maximum, and '3' stays 3.
  const spots = Math.max(1, Number.parseInt(route.spots ?? '', 10) || 1)
  const time = { listingId, start, end, spots }

  const { me, refresh } = useAuth()
  // An identity or licence check may just have been passed.
  useReloadOnFocus(refresh)

  // One hold serves the whole page: it switches the price query and the draft off, and the
  // reserving hook gets the same object.
  const holding = useHold()
  const { isHolding } = holding
  // Once held, the time keeps its price; a new quote could lack the credit that the hold used.
  const price = useQuery({ ...quoteQuery(time), enabled: !isHolding })
  const { place, quote, asked, isLoading } = usePlaceAndPrice(listingId, price)
  // Undefined until there is a quote. That keeps the title without an amount and saves no draft.
  const totalCents = quote?.totalChargedCents
  const category = place?.category

  // The category is unknown until the place has loaded, so the teams are neither fetched nor
  // offered before then.
  const isSports = category !== undefined && groupOf(category) === 'sports'
  const { data: mine } = useQuery({ ...myTeamsQuery, enabled: isSports })
  const teams = isSports ? (mine?.teams ?? []).filter(({ myRole }) => canBookForTeam(myRole)) : []
  // With a challenge the team comes from the route and can't be changed here. Without one the plan
  // starts with no team and follows what is picked on the page.
  const plan = useTeamPlan(challengeId !== undefined, route.teamId)
  const { teamId, split, memberIds } = plan

  const own = useOwnBooking(time)
  // A draft keeps the place, the times and the spots, but no team or challenge. One saved for a
  // match would come back as a plain booking, so either parameter is enough to prevent it.
  const isForMatch = Boolean(challengeId || route.teamId)
  const payers = useHourlyPayers({
    time,
    category,
    totalCents,
    forTeam: teamId !== undefined,
    isSplit: split,
  })
  // A teen whose family can't pay here has nothing to finish.
  const isDraft = !isForMatch && !isHolding && payers.missing !== 'family'
  // Passing no total makes the hook skip saving; it doesn't remove a draft that was saved earlier.
  // The removal happens once the time is held or booked.
  useHourlyDraft({ time, place, totalCents: isDraft ? totalCents : undefined })
  const once = useReserve({
    holding,
    request: {
      path: '/bookings',
      body: {
        ...timeBody(time),
        team_id: teamId,
        challenge_id: challengeId,
        split_member_ids: memberIds,
      },
    },
    shownCents: totalCents,
    refreshPrice: price.refetch,
    // Should the hold run out, Pay leads back to the other pitches.
    payWith: { ...payers, payParams: { ...payers.payParams, challengeId } },
    onHeld: () => {
      clearDraft('hourly', listingId)
      // With a company paying, the event leaves out team and split altogether instead of sending
      // them as false.
      const company = payers.company !== undefined
      const team = teamId !== undefined
      track('booking_held', {
        category: category ?? null,
        company,
        ...(!company && { team, split: memberIds !== undefined }),
      })
    },
  })
  // Set up even for a single week, since a hook can't be called conditionally. It is only handed
  // to the button when there is more than one week.
  const weekly = useWeeklyOrder({
    time,
    payers,
    onBooked: () => clearDraft('hourly', listingId),
  })

  if (isLoading) return <Loading />

  const gate = me && gateFor(me, category)
  // The plan gives no member list when the selection is empty, so a split with nobody picked
  // blocks the button and the note asks for a choice.
  const lacksMates = split && !memberIds
  return (
    <BarPage>
      <BarContent>
        <View>
          <Heading size="h1">{place?.title ?? t('Your booking')}</Heading>
          <Prose style={styles.slot}>{rangeText(start, end)}</Prose>
        </View>

        {challengeId ? (
          <ChallengeNote team={teams.find(({ id }) => id === teamId)} />
        ) : (
          <TeamChoice teams={teams} teamId={teamId} onChange={plan.choose} />
        )}
        {teamId && quote ? (
          <PayPlan
            teamId={teamId}
            challengeId={challengeId}
            rentalCents={quote.totalChargedCents - quote.depositCents}
            totalCents={quote.totalChargedCents}
            selected={plan.selected}
            onChange={plan.setSelected}
            split={split}
            onSplitChange={plan.setSplit}
            familyPayer={payers.method === 'family' ? payers.payerName : undefined}
          />
        ) : null}

        {own ? <AlreadyBooked booking={own} /> : null}
        <QuoteFailed price={asked} listingId={listingId} own={own} />
        {quote ? (
          <>
            <HourlyPrice quote={quote} spots={spots} category={category} />
            <HourlyCancellation quote={quote} />
            <WhoPays payers={payers} quote={quote} forTeam={Boolean(teamId)} time={time} />
          </>
        ) : null}
        {gate ? <GateCard gate={gate} /> : null}
      </BarContent>

      <ConfirmBar
        own={own}
        reserve={payers.weeks > 1 ? weekly : once}
        listingId={listingId}
        title={confirmTitle(t, payers, totalCents)}
        disabled={
          payers.chargedCents === undefined ||
          Boolean(gate) ||
          payers.missing !== null ||
          lacksMates
        }
        note={quote ? noteText(t, payers, { gate, mates: lacksMates }) : null}
        onMissing={behindGate(gate).onMissing}
      />
    </BarPage>
  )
}

type WhoPaysProps = {
  payers: HourlyPayers
  quote: BookingQuote
  forTeam: boolean
  time: { listingId: string; start: string }
}

/**
 * The payer's terms and the company options sit inside the picker, so they too are drawn only when
 * there is more than one choice. A family that was refused gets its own message in place of the
 * one about missing terms.
 */
function WhoPays({ payers, quote, forTeam, time }: WhoPaysProps) {
  const { memberships, kind, plansPay, familyRefused } = payers
  const amountCents = quote.totalChargedCents
  return (
    <>
      {forTeam ? null : (
        <UnverifiedVenueNote companies={memberships} category={kind} plansPay={plansPay} />
      )}
      <FamilyCantPayHere payer={familyRefused} />
      {familyRefused ? null : <FamilyMissing payers={payers} />}
      {payers.choices > 1 ? (
        <PayWith payers={payers}>
          <PayerTerms payers={payers} amountCents={amountCents} />
          <CompanyOptions payers={payers} quote={quote} {...time} />
        </PayWith>
      ) : null}
    </>
  )
}

const styles = StyleSheet.create({
  slot: { ...type.body, color: colors.muted, fontVariant: ['tabular-nums'] },
})
