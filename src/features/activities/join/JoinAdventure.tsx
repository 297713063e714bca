/*
 * Shows the form for taking a place on the date and ticket type named in the route. The outer
 * component loads the activity and settles whether that date and type can still be found; only
 * then does the form mount, with its state in useJoin. The form reads that one result for its own
 * fields and hands the same object to the bar that holds the button. Once a ticket is waiting for
 * payment, the held place is shown instead of both.
 */
import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { whenText } from '@/core/format/dates'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Stepper } from '@/core/ui/Stepper'
import { colors, space, type } from '@/core/ui/theme'
import { adventureQuery } from '@/entities/activity/queries'
import { CostCentres } from '@/entities/payment/companyFields'
import { PayWith } from '@/entities/payment/PayWith'
import { COMPANY_GROUP_TICKET_MAX } from '@/rules'

import { HeldPlace } from './HeldPlace'
import { JoinBar } from './JoinBar'
import { JoinPrice } from './JoinPrice'
import { coverText } from './joinWords'
import { SafetyFields } from './SafetyFields'
import { useJoin, type JoinedDate } from './useJoin'

type Route = { adventureId: string; sessionId: string; tierId?: string }

/** Takes a place on one date of an activity, or on its waitlist. */
export function JoinAdventure() {
  // tierId is optional. Without it the query gets null in place of the date, and further down tier
  // stays undefined, which means the activity's own price applies.
  const { adventureId, sessionId, tierId } = useLocalSearchParams<Route>()
  // The ticket types are counted for this very date.
  const activity = useQuery(adventureQuery(adventureId, tierId ? sessionId : null))
  // A ticket that somebody has given back can be had at once.
  useReloadOnFocus(activity)
  return (
    <BarPage>
      <LoadState query={activity}>
        {(a) => {
          // Both lookups run again whenever the query has new data, so a date that disappears in a
          // reload replaces the form with the message below.
          const session = a.sessions.find((one) => one.id === sessionId)
          const tier = a.tiers.find((one) => one.id === tierId)
          if (!session) return <Gone id={a.id} why="This date is no longer available." />
          // tierId has to be tested along with tier. Without this check, a ticket type that has
          // gone would look the same as none being asked for, and the form would offer the place
          // at the activity's own price.
          if (tierId && !tier) {
            return <Gone id={a.id} why="That ticket type isn’t available any more." />
          }
          // The form is a component of its own because useJoin needs a loaded activity and a found
          // date, and hooks can't be called after the early returns above.
          return <Join a={a} session={session} tier={tier} />
        }}
      </LoadState>
    </BarPage>
  )
}

/**
 * The button replaces this page, so going back from the activity doesn't lead to the dead end
 * again.
 */
const Gone = ({ id, why }: { id: string; why: string }) => (
  <BarContent>
    <ErrorText>{why}</ErrorText>
    <Button
      variant="secondary"
      title="See what’s left"
      onPress={() => router.replace({ pathname: '/adventure/[id]', params: { id } })}
    />
  </BarContent>
)

function Join(date: JoinedDate) {
  const { a, session, tier } = date
  const joining = useJoin(date)
  // costs is false both for a free activity and for a place covered by a pass. The price card then
  // gives way to a single line, and usesPass picks which of its two sentences is shown.
  const { spots, left, most, costs, pass, usesPass, byMpesa, ticket } = joining
  // Choosing a company turns byMpesa off, which hides the wallet card and the M-Pesa picker and
  // makes fromWallet 0. With byMpesa on, the picker still shows only while the wallet leaves
  // something to pay.
  const { unitCents, totalCents, payers, company, payment } = joining
  // The state lives in useJoin above this line, so swapping the form for the held place keeps the
  // choices and the payment.
  if (ticket) return <HeldPlace {...date} {...joining} ticket={ticket} />

  // Events go without the safety fields. useJoin makes the same distinction when it checks the
  // form and builds the request, so the three places have to change together.
  const isEvent = a.kind === 'event'
  return (
    <>
      <BarContent>
        <View>
          <Heading size="h2">{a.title}</Heading>
          <Prose style={type.bodyS}>
            {`${whenText(session.startAt)} · ${a.kind === 'adventure' ? 'meet at ' : ''}${a.meetingPoint}`}
          </Prose>
        </View>
        {tier ? (
          <Card>
            <Text style={type.title}>{tier.name}</Text>
            {tier.perks ? <Text style={type.bodyS}>{tier.perks}</Text> : null}
          </Card>
        ) : null}
        {payers.companies.length > 0 ? (
          <PayWith payers={payers}>
            {company ? (
              <>
                <Prose style={type.caption}>
                  {`A group ticket for up to ${COMPANY_GROUP_TICKET_MAX} people, paid from the company wallet — no M-Pesa prompt.`}
                </Prose>
                <CostCentres payers={payers} />
              </>
            ) : null}
          </PayWith>
        ) : null}
        <View style={styles.spots}>
          <View style={styles.wide}>
            <Text style={type.title}>{isEvent ? 'Tickets' : 'Spots'}</Text>
            <Text style={type.caption}>{`${left} left${spots > 1 ? ' · you + friends' : ''}`}</Text>
          </View>
          <Stepper value={spots} max={most} onChange={joining.setSpots} />
        </View>
        {isEvent ? null : (
          <SafetyFields a={a} value={joining.safety} onChange={joining.setSafety} />
        )}
        {pass ? <Text style={styles.good}>{coverText(pass, usesPass)}</Text> : null}
        {costs ? (
          <JoinPrice
            label={tier ? `${tier.name} tickets` : 'Tickets'}
            spots={spots}
            unitCents={unitCents}
            totalCents={totalCents}
            fromWallet={byMpesa ? payment.wallet.fromWallet : 0}
            summary={a.cancellationSummary}
          />
        ) : (
          <Text style={styles.good}>
            {usesPass ? 'No payment needed.' : 'Free — no payment needed.'}
          </Text>
        )}
        {byMpesa ? (
          <>
            {payment.wallet.card}
            {payment.wallet.mpesaCents > 0 ? payment.from.picker : null}
          </>
        ) : null}
      </BarContent>
      <JoinBar a={a} joining={joining} />
    </>
  )
}

const styles = StyleSheet.create({
  spots: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  wide: { flex: 1 },
  good: { ...type.body, color: colors.good },
})
