import { StyleSheet, Text, View } from 'react-native'

import type { ManagedListing } from '@/core/api/records/listing'
import type { ListingOffers } from '@/core/api/records/offer'
import { percentOf } from '@/core/format/figures'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { space, type } from '@/core/ui/theme'
import { OWNER_PLATFORM_FEE_BPS, formatKes } from '@/rules'

import {
  aboutKind,
  daysLabel,
  earningsAt,
  kindLabel,
  kindsFor,
  percentLabel,
  PERCENTS,
  runsFor,
  SAMPLE_SERVICE_CENTS,
  windowLabel,
  WINDOWS,
  type StartedKind,
  type Terms,
} from './terms'

type NewOfferProps = {
  record: ListingOffers
  listing: ManagedListing
  now: number
  terms: Terms
  onChange: (terms: Terms) => void
}

/** What is taken off, for whom and for how long, and what is left to earn. */
export function NewOffer({ record, listing, now, terms, onChange }: NewOfferProps) {
  const { launchBookings, listingCreatedAt, quietHours } = record
  const { kind, percent, days, windowMinutes } = terms
  const isStay = launchBookings !== null
  const change = (changes: Partial<Terms>) => onChange({ ...terms, ...changes })
  const pickKind = (next: StartedKind) => change({ kind: next, days: runsFor(next, isStay).usual })

  return (
    <View style={styles.form}>
      <Choices
        values={kindsFor(isStay, listingCreatedAt, now)}
        labelOf={kindLabel}
        selected={kind}
        onPick={pickKind}
        caption={aboutKind(kind, launchBookings)}
      />
      <Choices
        label="Discount"
        values={PERCENTS}
        labelOf={percentLabel}
        selected={percent}
        onPick={(next) => change({ percent: next })}
      />
      {kind === 'last_minute' ? (
        <Choices
          label="For times starting within"
          values={WINDOWS}
          labelOf={windowLabel}
          selected={windowMinutes}
          onPick={(next) => change({ windowMinutes: next })}
        />
      ) : null}
      <Choices
        label="Runs for"
        values={runsFor(kind, isStay).days}
        labelOf={daysLabel}
        selected={days}
        onPick={(next) => change({ days: next })}
      />
      {quietHours === null ? (
        <Prose style={type.caption}>{aboutMenu(percent)}</Prose>
      ) : (
        <Earnings listing={listing} isStay={isStay} percent={percent} />
      )}
    </View>
  )
}

function aboutMenu(percent: number): string {
  const [full, left] = [SAMPLE_SERVICE_CENTS, (SAMPLE_SERVICE_CENTS * (100 - percent)) / 100]
  return `Comes off the menu price of every service you offer; travel fees stay full price. On a ${formatKes(full)} service at ${percent}%, the customer pays ${formatKes(left)}.`
}

type EarningsProps = { listing: ManagedListing; isStay: boolean; percent: number }

function Earnings({ listing, isStay, percent }: EarningsProps) {
  const earnings = earningsAt(listing, isStay, percent)
  if (!earnings) return null
  const { unit, priceCents, discountCents, netCents, fullNetCents } = earnings
  return (
    <Card>
      <Caption>{`ONE ${unit.toUpperCase()}`}</Caption>
      <Row label="Your price" value={formatKes(priceCents)} />
      <Row label={`Offer (${percent}%)`} value={`− ${formatKes(discountCents)}`} />
      <Text style={type.title}>
        {`You get (after ZUVO’s ${percentOf(OWNER_PLATFORM_FEE_BPS)})`}
      </Text>
      <Prose style={type.title}>
        {`${formatKes(netCents)} instead of ${formatKes(fullNetCents)}`}
      </Prose>
    </Card>
  )
}

const styles = StyleSheet.create({ form: { gap: space.lg } })
