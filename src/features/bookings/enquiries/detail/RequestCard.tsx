/*
 * Lists what was asked for, with separate rows for a charter and for an event at a venue, followed
 * by the budget, the needs and the message where given. Both kinds share the date row, which also
 * tells the owner whether the requested time is free. A second card about the renter is added only
 * if the viewer is the owner and a profile came with the enquiry.
 */
import { StyleSheet, Text } from 'react-native'

import type { Enquiry } from '@/core/api/records/enquiry'
import { formatDate, formatTime } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { capitalised } from '@/core/format/names'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { colors, space, type } from '@/core/ui/theme'
import {
  ALCOHOL_SURCHARGE_PERCENT,
  LARGE_EVENT_GUESTS,
  LARGE_EVENT_SURCHARGE_CENTS,
  formatKes,
} from '@/rules'

import { cateringText, isCharter, isOpen, routeText, tripText } from '../enquiryText'

type Part = { e: Enquiry }

/** What the renter asks for, and, to the owner, who asks. */
export function RequestCard({ e }: Part) {
  const { budgetMinCents, budgetMaxCents, specialRequirements, message, renterProfile } = e
  // Compared with undefined, not tested for truth, so a bound of 0 still counts as a budget.
  const hasBudget = budgetMinCents !== undefined || budgetMaxCents !== undefined
  // A missing bound becomes a dash to keep both places filled. A minimum alone reads as the amount
  // followed by "– —", a maximum alone as "— –" followed by the amount.
  const budget = [budgetMinCents, budgetMaxCents].map((cents) =>
    cents === undefined ? '—' : formatKes(cents),
  )
  return (
    <>
      <Card>
        <Caption>{isCharter(e) ? 'TRIP DETAILS' : 'EVENT DETAILS'}</Caption>
        {isCharter(e) ? <Flight e={e} /> : <Event e={e} />}
        {hasBudget ? <Row label="Budget" value={budget.join(' – ')} /> : null}
        {specialRequirements ? (
          <Text style={styles.text}>{`Needs: ${specialRequirements}`}</Text>
        ) : null}
        {message ? <Text style={[styles.text, styles.said]}>{`“${message}”`}</Text> : null}
      </Card>
      {e.isOwner && renterProfile ? <Renter {...renterProfile} /> : null}
    </>
  )
}

/**
 * Takes the same start and end fields as an event, but reads them as departure and return. Only a
 * "return" trip says "Flies back"; for the others the end is given as approximate.
 */
function Flight({ e }: Part) {
  const { startDatetime, endDatetime, eventType, routeFrom, guestCount } = e
  // The dates are compared as they are shown, so the end date appears only if it differs from the
  // one in the date row. A trip from 3 May 22:00 to 4 May 06:00 gets the 4 May in front of its end
  // time; one that ends the same day shows the time alone.
  const endDate = formatDate(endDatetime)
  const endsLater = endDate !== formatDate(startDatetime)
  return (
    <>
      <Row label="Trip" value={tripText(e)} />
      <Row label="Route" value={routeText(e, `From ${routeFrom}`)} />
      <DateOf e={e} />
      <Row label="Departs" value={formatTime(startDatetime)} />
      <Row
        label={eventType === 'return' ? 'Flies back' : 'Until about'}
        value={`${endsLater ? `${endDate} ` : ''}${formatTime(endDatetime)}`}
      />
      <Row label="Passengers" value={String(guestCount)} />
    </>
  )
}

function Event({ e }: Part) {
  const { startDatetime, endDatetime, eventType, guestCount, cateringPlan, alcoholPlanned } = e
  // Strictly more than the limit: a party of exactly LARGE_EVENT_GUESTS shows no surcharge, one
  // guest more does.
  const isLarge = guestCount > LARGE_EVENT_GUESTS
  return (
    <>
      <Row label="Type" value={capitalised(eventType)} />
      <DateOf e={e} />
      <Row label="Time" value={`${formatTime(startDatetime)} – ${formatTime(endDatetime)}`} />
      <Row
        label="Guests"
        value={`${guestCount}${isLarge ? ` (+${formatKes(LARGE_EVENT_SURCHARGE_CENTS)})` : ''}`}
      />
      {cateringPlan ? <Row label="Catering" value={cateringText(cateringPlan)} /> : null}
      <Row label="Alcohol" value={alcoholPlanned ? `Yes (+${ALCOHOL_SURCHARGE_PERCENT}%)` : 'No'} />
    </>
  )
}

/** The date, and whether it is still free where the owner has to know. */
function DateOf({ e }: Part) {
  const { startDatetime, isOwner, availability } = e
  // Holds the reason why the requested time is taken, and is empty if nothing stands in its way.
  // SLOT_BLOCKED has its own wording; any other reason reads as already booked. The note that the
  // date is free needs an open enquiry as well, and a renter sees neither note.
  const why = availability?.requested
  return (
    <>
      <Row label="Date" value={formatDate(startDatetime)} />
      {isOwner && why ? (
        <Text style={styles.taken}>
          {`⚠️ ${why === 'SLOT_BLOCKED' ? 'You blocked this time' : 'Already booked at this time'} — propose another time in your quote.`}
        </Text>
      ) : isOwner && isOpen(e) ? (
        <Text style={styles.free}>✓ Free on your calendar</Text>
      ) : null}
    </>
  )
}

/**
 * Gets the profile spread into its props, so the caller must have checked that there is one. The
 * ID note appears only for a verified renter; nothing is said otherwise.
 */
const Renter = (props: NonNullable<Enquiry['renterProfile']>) => {
  const { name, bandLabel, completedBookings, venueBookings, kycVerified } = props
  const bookings = countOf(completedBookings, 'completed booking')
  return (
    <Card style={styles.renter}>
      <Caption>RENTER</Caption>
      <Text style={type.title}>{`${name} · ⭐ ${bandLabel}`}</Text>
      <Prose style={type.bodyS}>
        {`${bookings} · ${venueBookings} venue${kycVerified ? ' · ID verified ✅' : ''}`}
      </Prose>
    </Card>
  )
}

const styles = StyleSheet.create({
  text: { ...type.body, marginTop: space.sm },
  said: { fontStyle: 'italic' },
  taken: { ...type.caption, color: colors.error },
  free: { ...type.caption, color: colors.good },
  renter: { gap: space.xs },
})
