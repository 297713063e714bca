import { StyleSheet, Text } from 'react-native'

import { readAmount } from '@/core/format/money'
import { FieldRow } from '@/core/ui/FieldRow'
import { Fields } from '@/core/ui/Fields'
import { Notice } from '@/core/ui/Notice'
import { colors, type } from '@/core/ui/theme'
import { groupOf, isDayPassCategory, MEMBERSHIP_DAYS, membershipHoldsPlace } from '@/rules'

import { ABOUT_VENUE_PRICES, MembershipPrice, PriceField } from '../PriceField'
import type { Draft } from './draft'

export type DraftPartProps = { draft: Draft; change: (part: Partial<Draft>) => void }

/** What the place costs, asked the way its kind is paid for. */
export function PriceFields({ draft, change }: DraftPartProps) {
  const { category } = draft
  switch (groupOf(category)) {
    case 'services':
      return null
    case 'stays':
      return <NightPrice draft={draft} change={change} />
    case 'aircraft':
      return <FlightPrice draft={draft} change={change} />
    default:
      return isDayPassCategory(category) ? (
        <PassPrices draft={draft} change={change} />
      ) : (
        <TimePrices draft={draft} change={change} />
      )
  }
}

const NightPrice = ({ draft, change }: DraftPartProps) => (
  <Fields>
    <PriceField
      per="daily"
      label="Price per night (KES) *"
      placeholder="6000"
      prices={draft}
      change={change}
    />
    <Text style={type.caption}>
      For the guests included. Cleaning fee, extra guests, weekend prices and weekly discounts come
      next.
    </Text>
  </Fields>
)

const FlightPrice = ({ draft, change }: DraftPartProps) => (
  <PriceField
    per="hourly"
    label="From, per flight hour (KES) *"
    placeholder="e.g. 85000"
    hint="A guide shown on your listing. Every trip gets its own quote (fuel, landing fees, waiting time)."
    prices={draft}
    change={change}
  />
)

/** Above the fields of a charter, since most people can't list one. */
export const CharterNote = () => (
  <Notice
    tone="amber"
    title="✈️ Air charter, with pilot"
    text="For KCAA-licensed charter operators only: your pilot flies every trip. Customers request a trip and you reply with a quote. Next you’ll upload your Air Operator Certificate and aircraft insurance — ZUVO checks them before the listing goes live."
  />
)

/** A whole day that costs no more than an hour of it is hardly meant. */
function dayIsCheap({ hourly, daily }: Draft): boolean {
  const hour = readAmount(hourly)
  const day = readAmount(daily)
  return !!hour && !!day && day <= hour
}

type CaptionProps = { warning: string | false; children: string }

const PriceCaption = ({ warning, children }: CaptionProps) => (
  <Text style={[type.caption, warning !== false && styles.warning]}>{warning || children}</Text>
)

function PassPrices({ draft, change }: DraftPartProps) {
  const parts = { prices: draft, change }
  return (
    <Fields>
      <PriceField
        {...parts}
        per="daily"
        label="Day pass, per person (KES) *"
        placeholder="600"
        hint="Come any time it’s open that day and stay as long as they like. Check in once."
      />
      <FieldRow longLabels>
        <PriceField {...parts} per="hourly" label="Per hour (optional)" placeholder="300" />
        <PriceField
          {...parts}
          per="monthly"
          label="Monthly membership (optional)"
          placeholder="6000"
        />
      </FieldRow>
      <PriceCaption
        warning={
          dayIsCheap(draft) &&
          'The day pass is at or below one hour — every hourly booking would cost the pass.'
        }
      >
        {`Hours never cost more than a day pass. A membership is ${MEMBERSHIP_DAYS} days from the day they choose, checking in once a day.`}
      </PriceCaption>
    </Fields>
  )
}

const ABOUT_PRICES = {
  car: 'Day price for whole days. Add an hourly price to also rent for a few hours — a part-day never costs more than the day price.',
  venue: ABOUT_VENUE_PRICES,
  other:
    'Renters book by the hour. With a day price too, a long day never costs more than the day price.',
}

function TimePrices({ draft, change }: DraftPartProps) {
  const { category } = draft
  const group = groupOf(category)
  const isCar = group === 'car'
  const parts = { prices: draft, change }
  const hour = (
    <PriceField
      {...parts}
      key="hour"
      per="hourly"
      label="Per hour (KES)"
      placeholder={isCar ? '500' : '2000'}
    />
  )
  const day = (
    <PriceField
      {...parts}
      key="day"
      per="daily"
      label="Per day (KES)"
      placeholder={isCar ? '3500' : '12000'}
    />
  )
  return (
    <Fields>
      <Text style={type.h3}>
        Price * <Text style={type.caption}>— fill one or both</Text>
      </Text>
      <FieldRow>{isCar ? [day, hour] : [hour, day]}</FieldRow>
      <PriceCaption
        warning={
          dayIsCheap(draft) &&
          'The day price is at or below one hour — every booking would cost the day price.'
        }
      >
        {group === 'car' || group === 'venue' ? ABOUT_PRICES[group] : ABOUT_PRICES.other}
      </PriceCaption>
      {membershipHoldsPlace(category) ? (
        <MembershipPrice
          {...parts}
          category={category}
          placeholder={group === 'parking' ? '6000' : '25000'}
        />
      ) : null}
    </Fields>
  )
}

const styles = StyleSheet.create({
  warning: { color: colors.amber },
})
