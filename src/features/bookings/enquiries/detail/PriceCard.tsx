/*
 * Breaks down the amount the renter would be charged into rows that lead to the total. A setting
 * read through useShowBreakdown decides whether the part before the deposit is one combined row or
 * a row for each charge. All amounts come ready from the price; the only sum done here is taking
 * the deposit off the total for the combined row.
 */
import type { Enquiry, EnquiryPrice } from '@/core/api/records/enquiry'
import { percentOf } from '@/core/format/figures'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Divider } from '@/core/ui/Divider'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { type } from '@/core/ui/theme'
import { useShowBreakdown } from '@/entities/payment/appConfig'
import {
  ALCOHOL_SURCHARGE_PERCENT,
  kes,
  LARGE_EVENT_GUESTS,
  TOTAL_ROUNDING_KES,
  formatKes,
} from '@/rules'

import { isCharter } from '../enquiryText'

type PriceCardProps = { e: Enquiry; price: EnquiryPrice }

const plus = (cents: number) => `+ ${formatKes(cents)}`

/** What the renter pays on accepting the current quote. */
export function PriceCard({ e, price }: PriceCardProps) {
  // The total already contains the deposit, so the combined row has to leave it out. With a total
  // of KES 115,000 and a deposit of KES 10,000, it shows 105,000, then + 10,000, then 115,000.
  const { depositCents, totalChargedCents } = price
  const what = isCharter(e) ? 'Charter' : 'Venue'
  return (
    <Card>
      <Caption>IF YOU ACCEPT</Caption>
      {useShowBreakdown() ? (
        <Breakdown e={e} price={price} />
      ) : (
        <Row
          label={`${what} (incl. ZUVO fee & event cover)`}
          value={formatKes(totalChargedCents - depositCents)}
        />
      )}
      <Row label="Refundable deposit" value={plus(depositCents)} />
      <Divider />
      <Row strong label="Total with M-Pesa" value={formatKes(totalChargedCents)} />
      <Prose style={type.caption}>
        {`The deposit comes back to your ZUVO wallet after the event if there’s no damage claim. Totals are rounded up to the next ${formatKes(kes(TOTAL_ROUNDING_KES))} (the difference is part of the platform fee).`}
      </Prose>
    </Card>
  )
}

function Breakdown({ e, price }: PriceCardProps) {
  const { baseCents, surchargeCents, platformFeeBps, platformFeeCents, protectionFeeCents } = price
  // Conditions that don't hold leave false in the list, and the filter drops it before joining.
  // The guest count must exceed the limit, so exactly LARGE_EVENT_GUESTS adds no label. These
  // names only explain the row; whether it appears depends on surchargeCents.
  const surcharges = [
    e.alcoholPlanned && `alcohol ${ALCOHOL_SURCHARGE_PERCENT}%`,
    e.guestCount > LARGE_EVENT_GUESTS && `${LARGE_EVENT_GUESTS}+ guests`,
  ].filter(Boolean)
  return (
    <>
      <Row label={isCharter(e) ? 'Charter quote' : 'Venue quote'} value={formatKes(baseCents)} />
      {surchargeCents ? (
        <Row label={`Venue surcharges (${surcharges.join(', ')})`} value={plus(surchargeCents)} />
      ) : null}
      <Row
        label={`Platform fee (${percentOf(platformFeeBps)} + rounding)`}
        value={plus(platformFeeCents)}
      />
      <Row label="Premium event cover" value={plus(protectionFeeCents)} />
    </>
  )
}
