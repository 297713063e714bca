import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { BookingListItem } from '@/core/api/records/booking'
import { isRefusal } from '@/core/api/refusal'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { DateRow } from '@/core/ui/DateRow'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Loading } from '@/core/ui/Loading'
import { Stepper } from '@/core/ui/Stepper'
import { colors, space, type } from '@/core/ui/theme'
import { CancellationCard } from '@/entities/booking/CancellationCard'
import { formatKes } from '@/rules'

import { AlreadyBooked, isAskedFor } from '../AlreadyBooked'
import { ConfirmBar } from '../ConfirmBar'
import { QuoteFailed } from '../QuoteFailed'
import type { PassCount } from './passCount'
import type { PassOrder } from './usePassOrder'

type PassReviewProps = {
  order: PassOrder
  /** Until the name of the place is known. */
  title: string
  /** What the pass is good for. */
  about: string
  dayQuestion: string
  /** Left out where there is only one to be had. */
  count?: PassCount
  /** How to use it, below the button. */
  note: string
  /** The price, once there is one. */
  children: ReactNode
}

/** The last look at a day pass, a membership or a pack before it is held. */
export function PassReview(props: PassReviewProps) {
  const { order, title, about, dayQuestion, count, note, children } = props
  const { place, days, price, asked, quote, own, payWith, reserve, listingId } = order
  const totalCents = quote?.totalChargedCents
  const [today = '', tomorrow] = days
  const covered = own && `Your ${nameOf(own)} lets you in on this day`

  if (order.isOpening) return <Loading />

  return (
    <BarPage>
      <BarContent>
        <View style={styles.top}>
          <Heading size="h1">{place?.title ?? title}</Heading>
          <Text style={styles.about}>{about}</Text>
        </View>

        <View style={styles.choice}>
          <Heading>{dayQuestion}</Heading>
          <DateRow
            // Drawn anew, it opens where that day is in sight.
            key={order.firstDay}
            dates={days}
            today={today}
            tomorrow={tomorrow}
            selected={order.date}
            onPick={order.pickDate}
          />
        </View>
        {count ? (
          <View style={styles.choice}>
            <Heading>{`How many ${count.of}?`}</Heading>
            <Stepper value={order.people} max={count.max} onChange={order.pickPeople} />
          </View>
        ) : null}

        {own ? <AlreadyBooked booking={own} text={covered} /> : null}
        {isRefusal(price.error) ? (
          <ErrorText>{refusalText(order, count?.of)}</ErrorText>
        ) : (
          <QuoteFailed price={asked} listingId={listingId} />
        )}
        {price.isLoading ? <Loading /> : null}
        {quote ? (
          <>
            {children}
            <CancellationCard terms={quote} />
          </>
        ) : null}
        {payWith.picker(totalCents)}
      </BarContent>

      <ConfirmBar
        reserve={reserve}
        title={
          totalCents === undefined
            ? 'Confirm & pay'
            : (payWith.label(totalCents) ?? `Confirm & pay ${formatKes(totalCents)} →`)
        }
        disabled={!quote || price.isFetching || !payWith.ready}
        // Said here too: the card above may be out of sight, and they would pay for nothing.
        note={[payWith.missing, own && !isAskedFor(own) ? `✅ ${covered}.` : note]
          .filter(Boolean)
          .join(' ')}
      />
    </BarPage>
  )
}

/** Why there is no price. A day without room for several isn't full: one may still be free. */
function refusalText({ price: { error }, people }: PassOrder, of = 'people'): string {
  const codes = ['MEMBERSHIPS_FULL', 'MEMBERSHIP_DATES_TAKEN']
  if (of !== 'people') codes.push('NOT_ENOUGH_DAY_PASSES')
  if (people === 1 || !codes.some((code) => isRefusal(error, code))) return errorMessage(error)
  const what =
    of === 'people' ? `There’s no room for ${people} people` : `There aren’t ${people} ${of} free`
  return `${what} then. Choose fewer, or another day.`
}

const nameOf = ({ packVisits, isMembership }: BookingListItem) =>
  packVisits ? 'visit pack' : isMembership ? 'membership' : 'day pass'

const styles = StyleSheet.create({
  top: { gap: space.xs },
  about: { ...type.body, color: colors.muted },
  choice: { gap: space.md },
})
