import { StyleSheet, Text, View } from 'react-native'

import { readAmount } from '@/core/format'
import { AmountField } from '@/core/ui/AmountField'
import { Card } from '@/core/ui/Card'
import { colors, space, type } from '@/core/ui/theme'
import { groupOf, isDayPassCategory, membershipHoldsPlace, placeNoun } from '@/rules'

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
  <View>
    <AmountField
      label="Price per night (KES) *"
      placeholder="6000"
      value={draft.daily}
      onChangeText={(daily) => change({ daily })}
    />
    <Text style={type.caption}>
      For the guests included. Cleaning fee, extra guests, weekend prices and weekly discounts come
      next.
    </Text>
  </View>
)

const FlightPrice = ({ draft, change }: DraftPartProps) => (
  <AmountField
    label="From, per flight hour (KES) *"
    placeholder="e.g. 85000"
    hint="A guide shown on your listing. Every trip gets its own quote (fuel, landing fees, waiting time)."
    value={draft.hourly}
    onChangeText={(hourly) => change({ hourly })}
  />
)

/** Above the fields of a charter, since most people can't list one. */
export const CharterNote = () => (
  <Card style={styles.charter}>
    <Text style={type.title}>✈️ Air charter, with pilot</Text>
    <Text style={type.bodyS}>
      For KCAA-licensed charter operators only: your pilot flies every trip. Customers request a
      trip and you reply with a quote. Next you’ll upload your Air Operator Certificate and aircraft
      insurance — ZUVO checks them before the listing goes live.
    </Text>
  </Card>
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

const PassPrices = ({ draft, change }: DraftPartProps) => (
  <View>
    <AmountField
      label="Day pass, per person (KES) *"
      placeholder="600"
      hint="Come any time it’s open that day and stay as long as they like. Check in once."
      value={draft.daily}
      onChangeText={(daily) => change({ daily })}
    />
    <View style={styles.pair}>
      <View style={styles.half}>
        <AmountField
          label="Per hour (optional)"
          placeholder="300"
          value={draft.hourly}
          onChangeText={(hourly) => change({ hourly })}
        />
      </View>
      <View style={styles.half}>
        <AmountField
          label="Monthly membership (optional)"
          placeholder="6000"
          value={draft.monthly}
          onChangeText={(monthly) => change({ monthly })}
        />
      </View>
    </View>
    <PriceCaption
      warning={
        dayIsCheap(draft) &&
        'The day pass is at or below one hour — every hourly booking would cost the pass.'
      }
    >
      Hours never cost more than a day pass. A membership is 30 days from the day they choose,
      checking in once a day.
    </PriceCaption>
  </View>
)

const ABOUT_PRICES = {
  car: 'Day price for whole days. Add an hourly price to also rent for a few hours — a part-day never costs more than the day price.',
  venue:
    'The hourly price is a guide for quotes. With a day price, renters can book a whole open day instantly (a day pass) at that price; everything else comes as an enquiry.',
  other:
    'Renters book by the hour. With a day price too, a long day never costs more than the day price.',
}

function TimePrices({ draft, change }: DraftPartProps) {
  const group = groupOf(draft.category)
  const isCar = group === 'car'
  const hour = (
    <View key="hour" style={styles.half}>
      <AmountField
        label="Per hour (KES)"
        placeholder={isCar ? '500' : '2000'}
        value={draft.hourly}
        onChangeText={(hourly) => change({ hourly })}
      />
    </View>
  )
  const day = (
    <View key="day" style={styles.half}>
      <AmountField
        label="Per day (KES)"
        placeholder={isCar ? '3500' : '12000'}
        value={draft.daily}
        onChangeText={(daily) => change({ daily })}
      />
    </View>
  )
  return (
    <View>
      <Text style={styles.heading}>
        Price * <Text style={type.caption}>— fill one or both</Text>
      </Text>
      <View style={styles.pair}>{isCar ? [day, hour] : [hour, day]}</View>
      <PriceCaption
        warning={
          dayIsCheap(draft) &&
          'The day price is at or below one hour — every booking would cost the day price.'
        }
      >
        {group === 'car' || group === 'venue' ? ABOUT_PRICES[group] : ABOUT_PRICES.other}
      </PriceCaption>
      {membershipHoldsPlace(draft.category) ? (
        <MembershipPrice draft={draft} change={change} />
      ) : null}
    </View>
  )
}

function MembershipPrice({ draft, change }: DraftPartProps) {
  const noun = placeNoun(draft.category, 1)
  return (
    <View style={styles.membership}>
      <AmountField
        label={`Monthly membership, per ${noun} (optional)`}
        placeholder={groupOf(draft.category) === 'parking' ? '6000' : '25000'}
        value={draft.monthly}
        onChangeText={(monthly) => change({ monthly })}
      />
      <Text style={type.caption}>
        {`30 days from the day the renter chooses. The ${noun} is theirs for the month — it’s held, so it isn’t sold by the hour or day in that time. Leave empty to not sell memberships.`}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  charter: { gap: space.xs, backgroundColor: colors.amberTint },
  heading: { ...type.h3, marginBottom: space.sm },
  // Labels of two lines don't push their fields apart.
  pair: { flexDirection: 'row', alignItems: 'flex-end', gap: space.md },
  half: { flex: 1 },
  warning: { color: colors.amber },
  membership: { marginTop: space.lg },
})
