import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useRef, useState } from 'react'
import { StyleSheet, Text, View, type ScrollView } from 'react-native'

import type { Booking, SharedPrice } from '@/core/api/records/booking'
import type { CurrentUser } from '@/core/api/records/user'
import { useT } from '@/core/i18n/language'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useTellsItself } from '@/core/realtime/toldOnScreen'
import { useAuth } from '@/core/session/AuthProvider'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { Live } from '@/core/ui/Live'
import { Loading } from '@/core/ui/Loading'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { CancellationCard } from '@/entities/booking/CancellationCard'
import { bookingQuery } from '@/entities/booking/queries'
import { isUnpaid } from '@/entities/booking/status'
import { approvalReason } from '@/entities/payment/approval'
import { useCoPay } from '@/entities/payment/coPay'
import { UnverifiedVenueNote } from '@/entities/payment/wellnessPlan'
import type { PayMethod } from '@/entities/payment/whoMayPay'
import { isEnquiryCategory, formatKes } from '@/rules'

import { ChooseAnotherTime } from '../ChooseAnotherTime'
import { moneyMayHaveLeft } from '../moneyAsked'
import { PayChoices } from './PayChoices'
import {
  NOT_APPROVED,
  payButtonText,
  releasedText,
  safetyText,
  stageOf,
  timeoutText,
  unreadText,
} from './payment'
import { PaymentUnderWay } from './PaymentUnderWay'
import { PayOwnPart } from './PayOwnPart'
import { PayTotal } from './PayTotal'
import { SponsorAsk } from './SponsorAsk'
import { useLeavePay } from './useLeavePay'
import { usePayChoice } from './usePayChoice'
import { usePayment } from './usePayment'

const POLL_MS = 10_000
const POLL_WHILE_PAYING_MS = 3_000

type Params = {
  bookingId: string
  method?: PayMethod
  /** Teammates are asked for a part of it, so sponsors can’t be. */
  split?: '1'
}

/** Takes the money for a held booking, and leaves for the booking once that is paid. */
export function Pay() {
  const { bookingId } = useLocalSearchParams<Params>()
  useTellsItself(`/booking/${bookingId}`)
  const [isAnew, setAnew] = useState(false)
  const booking = useQuery({
    ...bookingQuery(bookingId),
    // What was kept from an earlier look may be a slot that is long gone, or paid.
    refetchOnMount: 'always',
    refetchOnWindowFocus: 'always',
    refetchInterval: ({ state }) =>
      state.data?.status !== 'pending_payment'
        ? false
        : moneyMayHaveLeft(state.data)
          ? POLL_WHILE_PAYING_MS
          : POLL_MS,
  })
  const agreed = useCoPay(booking.data)
  const coPay = isAnew ? null : agreed
  const payment = usePayment(bookingId, coPay?.attemptId)
  const goOnWith = useLeavePay(booking.data)
  // The prompt for a part says nothing of the whole: they want to pay that, or the company can't pay
  // its own part any more.
  const isShared = coPay !== null
  const [wasShared, setWasShared] = useState(isShared)
  if (isShared !== wasShared) {
    setWasShared(isShared)
    if (!isShared) payment.prompt.giveUp()
  }

  return (
    <LoadState query={booking}>
      {(data) =>
        isUnpaid(data) ? (
          <HeldBooking
            booking={data}
            coPay={coPay}
            chooseAnew={() => setAnew(true)}
            payment={payment}
            connectionError={booking.error}
            goOnWith={goOnWith}
          />
        ) : (
          <Loading />
        )
      }
    </LoadState>
  )
}

type HeldBookingProps = {
  booking: Booking
  /** A company pays a part of it. */
  coPay: SharedPrice | null
  /** Lets people pay in another way than that. */
  chooseAnew: () => void
  payment: ReturnType<typeof usePayment>
  /** Why the booking couldn't be read just now. */
  connectionError: unknown
  /** Leaves for what a company wants before it pays. */
  goOnWith: ReturnType<typeof useLeavePay>
}

function HeldBooking(props: HeldBookingProps) {
  const { booking, coPay, chooseAnew, payment, connectionError, goOnWith } = props
  const t = useT()
  const { method: chosen, split } = useLocalSearchParams<Params>()
  const { me, refresh } = useAuth()
  // Money may have come back to the wallet since it was last looked at.
  useReloadOnFocus(refresh)
  const now = useNow(1_000)
  const page = useRef<ScrollView>(null)
  const choice = usePayChoice(booking, chosen)
  const { payers, ways } = choice
  const { company, method, request } = payers
  const { prompt, familyUntil } = payment
  const { sent } = prompt
  const stage = stageOf(booking, { ...prompt, familyUntil }, now)

  // What it costs them can't be said before the server has answered.
  if (stage === 'released') return prompt.busy ? <Loading /> : <SlotReleased booking={booking} />

  const payBy = (way: PayMethod) => void payment.pay(way, ways, choice.phone?.trim() ?? '')
  const payByCompany = () => {
    if (!company || !request) return
    void payment.payByCompany(company.company.name, request, (reply) =>
      goOnWith(reply, booking.id, company.company),
    )
  }
  const needsApproval = approvalReason(payers, ways.wholeCents) !== null
  const isWaiting = stage === 'choose' && !choice.isKnown
  const error =
    prompt.error ??
    unreadText(connectionError, stage) ??
    (stage === 'choose' ? timeoutText(sent, now) : null)

  if (coPay) {
    const terms = { coPay, payment, error, chooseAnew, goOnWith }
    return <PayOwnPart booking={booking} now={now} {...terms} />
  }
  return (
    <BarPage>
      <BarContent scroll={page}>
        <PayTotal booking={booking} now={now} />
        {isWaiting ? (
          <Loading />
        ) : stage === 'choose' ? (
          <>
            {!split && mayAskSponsors(booking, me) ? (
              <SponsorAsk bookingId={booking.id} placeTitle={booking.listing?.title} />
            ) : null}
            {booking.teamId ? null : (
              <UnverifiedVenueNote
                companies={payers.memberships}
                category={payers.kind}
                plansPay={payers.plansPay}
              />
            )}
            <PayChoices choice={choice} />
            {isQuoted(booking) ? <CancellationCard terms={booking} /> : null}
          </>
        ) : (
          // It has news, which would be out of sight below a long name or large letters.
          <View onLayout={({ nativeEvent: { layout } }) => page.current?.scrollTo({ y: layout.y })}>
            <PaymentUnderWay
              stage={stage}
              payment={payment}
              choice={choice}
              booking={booking}
              now={now}
              // Another way may have been pressed while this one was under way.
              onPay={() => payBy(sent?.by ?? method)}
            />
          </View>
        )}
      </BarContent>

      <BottomBar>
        {error ? <ErrorText>{t(error)}</ErrorText> : null}
        {stage !== 'choose' || isWaiting ? null : company ? (
          <Button
            title={
              needsApproval
                ? `Send for approval · ${formatKes(ways.dueCents)}`
                : `Charge ${company.company.name} ${formatKes(ways.dueCents)}`
            }
            disabled={payers.missing !== null}
            loading={prompt.busy}
            onPress={payByCompany}
          />
        ) : (
          <Button
            title={payButtonText(t, payers, ways)}
            variant={method === 'mpesa' && ways.restCents > 0 ? 'mpesa' : 'primary'}
            disabled={payers.missing !== null}
            loading={prompt.busy}
            onPress={() => payBy(method)}
          />
        )}
        <Text style={styles.safety}>{safetyText(t, payers, ways)}</Text>
      </BottomBar>
    </BarPage>
  )
}

/** No review has said what cancelling costs: the price was agreed on with the owner. */
const isQuoted = ({ listing, isDayPass }: Booking) =>
  Boolean(listing && isEnquiryCategory(listing.category) && !isDayPass)

const mayAskSponsors = (
  { teamId, renterId, walletCreditApplied }: Booking,
  me: CurrentUser | null,
) => Boolean(teamId) && renterId === me?.id && !walletCreditApplied && !me.teen

function SlotReleased({ booking }: { booking: Booking }) {
  const t = useT()
  const { waitsForApproval } = booking
  return (
    <Screen edges={['bottom']}>
      <Live>
        <Empty
          title={t(waitsForApproval ? 'Not approved' : 'Slot released')}
          body={t(waitsForApproval ? NOT_APPROVED : releasedText(moneyMayHaveLeft(booking)))}
          action={<ChooseAnotherTime listingId={booking.listingId} />}
        />
      </Live>
    </Screen>
  )
}

const styles = StyleSheet.create({
  // Narrow enough to break into two even lines.
  safety: { ...type.caption, textAlign: 'center', alignSelf: 'center', maxWidth: 300 },
})
