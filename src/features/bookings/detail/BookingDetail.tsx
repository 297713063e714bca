import { useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { isOpening } from '@/core/cache/isOpening'
import { useStillToCome } from '@/core/cache/useStillToCome'
import { useQueryInFront } from '@/core/nav/useQueryInFront'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { Loading } from '@/core/ui/Loading'
import { LoadFailed } from '@/core/ui/LoadState'
import { Notice } from '@/core/ui/Notice'
import { Screen } from '@/core/ui/Screen'
import { space } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { useSay } from '@/core/ui/useSay'
import { isPartyTo } from '@/entities/booking/isPartyTo'
import { isOffline } from '@/entities/booking/qrSecret'
import { bookingDisputeQuery, bookingQuery } from '@/entities/booking/queries'
import { SafetyHelpButton } from '@/entities/booking/SafetyHelpButton'
import { isTheirs } from '@/entities/booking/status'
import { ChatButton } from '@/entities/chat/ChatButton'
import { bookingReviewQuery } from '@/entities/review/queries'
import { isStayCategory, isWholeRental } from '@/rules'

import { ConditionSection } from '../condition/ConditionSection'
import { DisputeEntry } from '../dispute/DisputeEntry'
import { EvidenceSection } from '../evidence/EvidenceSection'
import { SplitSection } from '../split/SplitSection'
import { BookingHead } from './BookingHead'
import { CancelBookingButton } from './CancelBookingButton'
import { CheckIn } from './CheckIn'
import { CompletionCard } from './CompletionCard'
import { DisputeCard } from './DisputeCard'
import { InvoiceCard } from './InvoiceCard'
import { OwnerNotes } from './OwnerNotes'
import { PaymentCard } from './PaymentCard'
import { RefundSchedule } from './RefundSchedule'
import { ReviewCard } from './ReviewCard'
import { SavedBooking } from './SavedBooking'
import { ServiceVisitCard } from './service/ServiceVisitCard'
import { RunningSession } from './session/RunningSession'
import { StayArrival } from './stay/StayArrival'
import { Unpaid } from './Unpaid'
import { useTellsOfConfirmation } from './useTellsOfConfirmation'
import { awaitsCheckIn, visitedToday } from './visits'
import { VisitsCard } from './VisitsCard'

const POLL_MS = 15_000
const CLOCK_MS = 30_000

/** Somebody at the gate, or the end of the time to report something, may change it any moment. */
const maySoonChange = ({ status, fundsReleasedAt }: Booking) =>
  status === 'confirmed' || status === 'active' || (status === 'completed' && !fundsReleasedAt)

/** One booking from its hold to its end, for its renter and for the people of the place. */
export function BookingDetail() {
  const { id, justPaid } = useLocalSearchParams<{ id: string; justPaid?: string }>()
  const { data, error, refetch } = useQueryInFront({
    ...bookingQuery(id),
    refetchInterval: ({ state }) =>
      (state.data ? maySoonChange(state.data) : isOffline(state.error)) ? POLL_MS : false,
  })
  useTellsOfConfirmation(id, Boolean(justPaid), data?.status)
  const say = useSay()
  // What is seen before the booking has come may go again; what is said can’t be taken back.
  const isPaid = justPaid !== undefined && data !== undefined && isTheirs(data)
  useEffect(() => {
    if (isPaid) say('Booking confirmed!')
  }, [isPaid, say])
  return (
    <Screen edges={['bottom']}>
      <View style={styles.sections}>
        {justPaid && (!data || isTheirs(data)) ? (
          <Notice tone="green" title="✅ Booking confirmed!" />
        ) : null}
        {data ? (
          <Sections booking={data} />
        ) : (
          <SavedBooking id={id} error={error} onRetry={refetch} />
        )}
      </View>
    </Screen>
  )
}

function Sections({ booking }: { booking: Booking }) {
  const { me, refresh } = useAuth()
  const now = useNow(CLOCK_MS)
  return (
    <>
      <BookingHead booking={{ ...booking, visitedToday: visitedToday(booking, now) }} />
      {me ? (
        <SectionsFor booking={booking} isRenter={booking.renterId === me.id} now={now} />
      ) : (
        // The rest differs for renter and owner, and a guess could promise money to the wrong one.
        <LoadFailed error={null} onRetry={() => refresh().catch(() => {})} />
      )}
    </>
  )
}

type SectionsForProps = { booking: Booking; isRenter: boolean; now: number }

function SectionsFor({ booking, isRenter, now }: SectionsForProps) {
  const { id, status, timer, startDatetime, cancellationPolicy } = booking

  const mayBeDisputed =
    status === 'disputed' ||
    status === 'refunded' ||
    (status === 'completed' && booking.fundsReleasedAt !== null)
  const disputes = useQuery({ ...bookingDisputeQuery(id), enabled: mayBeDisputed })
  const dispute = disputes.data

  const isOver = status === 'completed' || status === 'disputed' || status === 'refunded'
  const isOff = status.startsWith('cancelled') || status === 'payment_failed'
  const isAllBack =
    status === 'refunded' && (!dispute || isWholeRental(dispute.renterRefund, booking))
  // After a small refund, teammates still pay for what they have had.
  const isShared = isTheirs(booking) || (isOver && !isAllBack)
  const reviews = useQuery({ ...bookingReviewQuery(id), enabled: isOver })
  const isToCome = useStillToCome(disputes, reviews)
  const canCancel =
    (status === 'pending_payment' || status === 'confirmed') && Date.parse(startDatetime) > now

  if (isToCome) return <Loading />
  return (
    <>
      {booking.serviceName && !isOff ? (
        <ServiceVisitCard booking={booking} isCustomer={isRenter} />
      ) : null}
      {booking.isMembership && ['confirmed', 'active', 'completed'].includes(status) ? (
        <VisitsCard booking={booking} isRenter={isRenter} now={now} />
      ) : null}
      {status === 'active' && timer?.actualStart && !booking.isMembership ? (
        <RunningSession booking={booking} isRenter={isRenter} />
      ) : null}
      <Safety booking={booking} isRenter={isRenter} />
      {isRenter ? null : <OwnerNotes booking={booking} />}
      {/* Above all else that is over: whoever was late comes to pay for that, and can't book before. */}
      {dispute ? (
        <DisputeCard booking={booking} isOwner={!isRenter} dispute={dispute} />
      ) : isOpening(disputes) ? (
        // Only ZUVO’s decision, if there is one, says who has the money.
        <Loading />
      ) : status === 'completed' ? (
        <CompletionCard booking={booking} isOwner={!isRenter} now={now} />
      ) : null}
      {isOver && timer?.status !== 'no_show' ? <ReviewCard bookingId={id} /> : null}
      {isStayCategory(booking.listing?.category) ? (
        <StayArrival
          bookingId={id}
          status={status}
          isMissed={timer?.status === 'no_show' && Date.parse(booking.endDatetime) > now}
          isGuest={isRenter}
        />
      ) : null}
      {/* Early, so that a small phone shows the whole code: at the gate people are waiting. */}
      {isRenter && awaitsCheckIn(booking, now) && !booking.serviceAtHome ? (
        <CheckIn booking={booking} />
      ) : null}
      {!isRenter && status === 'confirmed' && !booking.serviceAtHome ? (
        <Button title="Scan renter's QR" onPress={() => router.push('/owner/scan')} />
      ) : null}
      {dispute ? null : <DisputeEntry booking={booking} isRenter={isRenter} now={now} />}
      {isRenter && status === 'pending_payment' ? <Unpaid booking={booking} /> : null}
      <ConditionSection booking={booking} isOwner={!isRenter} />
      <EvidenceSection booking={booking} isOwner={!isRenter} nowMs={now} />
      {status === 'pending_payment' ? null : <Chat booking={booking} isRenter={isRenter} />}
      {isRenter && booking.teamId && isShared ? <SplitSection booking={booking} /> : null}

      {isRenter && booking.invoiceNumber ? <InvoiceCard booking={booking} /> : null}
      {canCancel ? (
        <>
          {isRenter && cancellationPolicy ? (
            <RefundSchedule bookingId={id} policy={cancellationPolicy} start={startDatetime} />
          ) : null}
          <CancelBookingButton
            bookingId={id}
            isRenter={isRenter}
            paid={status === 'confirmed'}
            feesCents={booking.platformFee + booking.protectionFee}
          />
        </>
      ) : null}
      <PaymentCard booking={booking} isRenter={isRenter} />
    </>
  )
}

type ChatProps = { booking: Booking; isRenter: boolean }

/** While a booking is on. Stays and home visits have it on their own cards, from before the start. */
function Safety({ booking, isRenter }: ChatProps) {
  const { me } = useAuth()
  const { id, status, listing, serviceAtHome } = booking
  if (status !== 'active' || serviceAtHome || isStayCategory(listing?.category)) return null
  return isPartyTo(me, booking) ? (
    <SafetyHelpButton bookingId={id} who={isRenter ? 'Guest' : 'Host'} />
  ) : null
}

/** Leads to what both sides write to each other. Others who see the booking take no part in that. */
function Chat({ booking, isRenter }: ChatProps) {
  const { me } = useAuth()
  if (booking.renterUnder18 || !isPartyTo(me, booking)) return null
  const title = isRenter ? 'Message the owner' : 'Message the renter'
  return <ChatButton kind="booking" id={booking.id} title={title} />
}

const styles = StyleSheet.create({
  sections: { gap: space.lg },
})
