import { Text } from 'react-native'

import type { ServiceQuote } from '@/core/api/records/quote'
import { formatDate } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { type } from '@/core/ui/theme'
import { offerName, saidOnce } from '@/entities/listing/offerName'
import { DAY_MS, SERVICE_DEPOSIT_MIN_LEAD_MS, formatKes } from '@/rules'

import { Apart, PriceCard } from '../PriceCard'

const DEPOSIT_DAYS = SERVICE_DEPOSIT_MIN_LEAD_MS / DAY_MS

type ServicePriceProps = {
  quote: ServiceQuote
  /** The menu says that a deposit is enough to book. */
  hasDeposit: boolean
  /** The customer pays the balance themselves, later. */
  paysInApp: boolean
}

/** The price of an appointment, and when which part of it is due. */
export function ServicePrice({ quote, hasDeposit, paysInApp }: ServicePriceProps) {
  const { service, totalChargedCents, baseCents, offer, travelCents } = quote
  const { payNowCents, balanceCents, balanceDueAt } = quote
  return (
    <PriceCard quote={quote} amountCents={totalChargedCents}>
      <Row label={service.name} value={formatKes(baseCents + (offer?.discountCents ?? 0))} />
      {offer ? (
        <Row
          label={saidOnce(
            `🏷️ ${offerName(offer.kind)} offer (${offer.percent}% off, from the provider)`,
          )}
          value={`− ${formatKes(offer.discountCents)}`}
        />
      ) : null}
      {travelCents ? <Row label="Travel to you" value={`+ ${formatKes(travelCents)}`} /> : null}
      {balanceCents > 0 ? (
        <Apart>
          <Row strong label="Deposit now" value={formatKes(payNowCents)} />
          <Row
            label={balanceDueAt ? `Balance by ${formatDate(balanceDueAt)}` : 'Balance'}
            value={formatKes(balanceCents)}
          />
          {paysInApp ? (
            <Text style={type.caption}>
              Pay the balance in the app before then — if it isn’t paid, the booking is cancelled
              and the deposit kept.
            </Text>
          ) : null}
        </Apart>
      ) : hasDeposit ? (
        <Prose style={type.bodyS}>
          {`The whole price is due now: a deposit is enough only ${DEPOSIT_DAYS} days ahead or more.`}
        </Prose>
      ) : null}
      {service.deliveryDays ? (
        <Prose style={type.bodyS}>
          {`📦 Delivered within ${countOf(service.deliveryDays, 'day')} after — the provider is paid once you have it.`}
        </Prose>
      ) : null}
      <Text style={type.caption}>
        No ZUVO fees added — your payment is held and goes to the provider after the appointment.
      </Text>
    </PriceCard>
  )
}
