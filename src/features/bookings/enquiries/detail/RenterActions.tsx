/*
 * Gives the renter the ways to answer an enquiry, in two parts that share one action. The part on
 * the page asks for changes, withdraws, or opens the booking; the bar accepts the quote, resumes a
 * payment and shows errors. Accepting first checks that the quote on the screen is still the
 * newest, then sends the yes, and then opens the payment page for the resulting booking. Which
 * controls appear follows from the status of the enquiry and of its booking.
 */
import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'

import type { Enquiry } from '@/core/api/records/enquiry'
import { readAgain } from '@/core/cache/readAgain'
import { ErrorForPeople } from '@/core/errorForPeople'
import { useKeptText } from '@/core/forms/useKeptText'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Locked } from '@/core/ui/locked'
import { TickRow } from '@/core/ui/TickRow'
import { showToast } from '@/core/ui/toast'
import { enquiryQuery } from '@/entities/enquiry/queries'
import { ActionError } from '@/entities/person/ActionError'
import { ALCOHOL_SURCHARGE_PERCENT, ENQUIRY_TEXT_MAX, formatKes } from '@/rules'

import { isOpen, otherSide } from '../enquiryText'
import type { EnquiryCall } from './useEnquiryCall'
import { ViewBooking } from './ViewBooking'

type RenterPartProps = { e: Enquiry; action: EnquiryCall }

/**
 * Compared with the trimmed length, so spaces don't help: " ok " counts as 2 and leaves the button
 * disabled.
 */
const SHORTEST_CHANGE = 3
/** What the renter can do besides accepting. */
export function RenterActions({ e, action }: RenterPartProps) {
  const { status } = e

  // Nothing is sent until the dialog has been answered with yes.
  const withdraw = async () => {
    if (await isSure({ title: 'Withdraw this enquiry?', yes: 'Withdraw', no: 'Keep' }))
      action.call('withdraw')
  }

  return (
    <>
      {status === 'quoted' ? <AskForChanges e={e} action={action} /> : null}
      <ViewBooking e={e} />
      {isOpen(e) ? (
        <Button
          variant="text"
          title="Withdraw enquiry"
          disabled={action.busy}
          onPress={() => void withdraw()}
        />
      ) : null}
    </>
  )
}

function AskForChanges({ e, action: { call, busy } }: RenterPartProps) {
  const [asking, setAsking] = useState(false)
  // The quote's version is in the key, so a text about version 1 isn't offered again under version
  // 2. Without a quote the version counts as 0.
  const [text, setText] = useKeptText(`changes ${e.id} ${e.quote?.version ?? 0}`)

  // Both the flag and the text are reset once the message is taken, since either of them alone
  // would keep the field open. They aren't touched before that, so a failed call leaves the text
  // to be sent again.
  const send = () =>
    call(
      'request-changes',
      { message: text.trim() },
      {
        onTaken: () => {
          showToast(`Sent to the ${otherSide(e)}`)
          setAsking(false)
          setText('')
        },
      },
    )

  // A text kept from an earlier visit opens the field at once, though asking starts as false.
  if (!asking && text === '') {
    return <Button variant="secondary" title="Ask for changes" onPress={() => setAsking(true)} />
  }
  return (
    <Card>
      <Fields>
        <Locked value={busy}>
          <Field
            label="What should change?"
            placeholder="e.g. Can you drop the décor? Or start at 3pm instead?"
            multiline
            maxLength={ENQUIRY_TEXT_MAX}
            value={text}
            onChangeText={(typed) => {
              // What was there from last time can be emptied without the field going away.
              setAsking(true)
              setText(typed)
            }}
          />
        </Locked>
        <Button
          variant="secondary"
          title={`Send to the ${otherSide(e)}`}
          loading={busy}
          disabled={text.trim().length < SHORTEST_CHANGE}
          onPress={send}
        />
      </Fields>
    </Card>
  )
}

/** Stays in sight below the page: the way to a booking, and what is wrong. */
export function RenterBar({ e, action }: RenterPartProps) {
  const { status, booking } = e
  const { failure } = action
  // The quote was accepted but its booking still waits for payment, as when the renter left the
  // payment page. This is the way back to it.
  const mayPay = status === 'accepted' && booking?.status === 'pending_payment'
  // What couldn't be told then is done by now.
  const error = status === 'accepted' || status === 'booked' ? undefined : action.error
  // Without an error, a quote to accept or a payment to finish, there is no bar at all.
  if (!error && status !== 'quoted' && !mayPay) return null
  return (
    <BottomBar>
      <ActionError error={error} failure={failure} />
      {status === 'quoted' ? <Accept e={e} action={action} /> : null}
      {mayPay ? (
        <Button variant="mpesa" title="Complete payment" onPress={() => openPay(booking.id)} />
      ) : null}
    </BottomBar>
  )
}

const openPay = (bookingId: string) =>
  router.push({ pathname: '/pay/[bookingId]', params: { bookingId } })

function Accept({ e, action: { call, busy } }: RenterPartProps) {
  const { id, price, quote, alcoholPlanned } = e
  const client = useQueryClient()
  // Needed only if alcohol is planned: the button stays disabled until the tick is set. That is
  // why accept can send alcoholPlanned itself as the confirmation.
  const [confirmed, setConfirmed] = useState(false)
  const whenInFront = useWhenInFront()
  // A missing price falls out in the filter, leaving "Accept & pay with M-Pesa →" without a gap.
  const title = ['Accept & pay', price && formatKes(price.totalChargedCents), 'with M-Pesa →']
    .filter(Boolean)
    .join(' ')

  /** The server takes a yes for its newest quote, which may not be the one on the screen. */
  const refuseUnread = async () => {
    // With version 1 on the screen and version 2 just read, this throws, and the message is meant
    // for the renter to see. If no quote comes back, it lets the call go on.
    const { quote: newest } = await readAgain(client, enquiryQuery(id))
    if (newest && newest.version !== quote?.version) {
      throw new ErrorForPeople(
        `The ${otherSide(e)} has just sent another quote. Read it before you accept.`,
      )
    }
  }
  const accept = () =>
    call<{ booking: { id: string } }>(
      'accept',
      { alcohol_confirmed: alcoholPlanned },
      {
        before: refuseUnread,
        after: async (reply) => {
          // Where there is no reply to read the booking from, the enquiry is read again to find
          // it. If that has no booking either, the renter stays on this page.
          const { booking } = reply ?? (await readAgain(client, enquiryQuery(id)))
          // Opening the page goes through whenInFront, since the renter may have moved to another
          // screen while the call ran.
          if (booking) whenInFront(() => openPay(booking.id))
        },
      },
    )

  return (
    <>
      {alcoholPlanned ? (
        <TickRow on={confirmed} onChange={setConfirmed}>
          {`I confirm alcohol will be served (+${ALCOHOL_SURCHARGE_PERCENT}%; needed for alcohol cover)`}
        </TickRow>
      ) : null}
      <Button
        variant="mpesa"
        title={title}
        loading={busy}
        disabled={alcoholPlanned && !confirmed}
        onPress={accept}
      />
    </>
  )
}
