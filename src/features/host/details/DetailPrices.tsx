/*
 * Shows the price fields that fit the kind of place: none for services, one for stays, and hour
 * and day prices for the rest, without the day where passes are sold. What is typed goes up
 * through `change` as text and comes back in `details`, so nothing is kept here. Once a price
 * reads differently from the stored one, a note explains which bookings it affects.
 */
import { StyleSheet, Text, View } from 'react-native'

import type { ManagedListing } from '@/core/api/records/listing'
import { AmountField } from '@/core/ui/AmountField'
import { colors, space, type } from '@/core/ui/theme'
import { groupOf, isDayPassCategory, type ListingCategory } from '@/rules'

import { pricesDiffer, type Details } from './detailsForm'

/**
 * The contract of every part of the details form: `listing` is what the server has, `details` what
 * the form shows.
 */
export type DetailPartProps = {
  listing: ManagedListing
  details: Details
  /**
   * Takes only the fields that changed. `useDetails` lays them over earlier changes and counts
   * them as touched, so a part shouldn't pass on fields nobody edited.
   */
  change: (part: Partial<Details>) => void
}

/**
 * Has no full stop, because `captionFor` either ends the sentence or goes on with a semicolon.
 */
const ABOUT = 'Fill one or both. With both, a day never costs more than the day price'

function captionFor(category: ListingCategory): string {
  // Asked before the group, since the captions below speak of a day price, and where passes are
  // sold that field isn't shown.
  if (isDayPassCategory(category)) {
    return 'Hours never cost more than a day pass. Leave empty to sell passes and memberships only.'
  }
  switch (groupOf(category)) {
    case 'venue':
      return 'The hourly price is a guide for quotes. With a day price, renters can book a whole open day instantly (a day pass) at that price; everything else comes as an enquiry.'
    case 'car':
      return `${ABOUT}; the hourly price lets renters take the car for a few hours.`
    default:
      return `${ABOUT}.`
  }
}

export function DetailPrices({ listing, details, change }: DetailPartProps) {
  const { category } = listing
  const group = groupOf(category)
  // Returns before the note on new prices as well, as there is no price to change here.
  if (group === 'services') {
    return <Text style={type.bodyS}>Prices are on your menu: Services & menu.</Text>
  }
  // A night's price is held in `daily`, the same field as a day's price elsewhere. The note
  // compares amounts, not text: typing '2,000' over a stored 200,000 cents doesn't bring it up.
  return (
    <View style={styles.prices}>
      {group === 'stays' ? (
        <AmountField
          label="Price per night (KES)"
          placeholder="—"
          hint="Cleaning fee, extra guests and discounts: Stay settings."
          value={details.daily}
          onChangeText={(daily) => change({ daily })}
        />
      ) : (
        <TimePrices listing={listing} details={details} change={change} />
      )}
      {pricesDiffer(listing, details) ? (
        <Text style={styles.note}>
          New prices apply to new bookings only — bookings already made keep their price.
        </Text>
      ) : null}
    </View>
  )
}

function TimePrices({ listing: { category }, details, change }: DetailPartProps) {
  // Where passes are sold, the price of a day is `dayPass`, edited in `PassFields`. Showing
  // `daily` too would offer a field that `bodyOf` doesn't send for such places.
  const sellsPasses = isDayPassCategory(category)
  return (
    <View>
      <View style={styles.pair}>
        <View style={styles.part}>
          <AmountField
            label={sellsPasses ? 'Per hour (optional)' : 'Price per hour (KES)'}
            placeholder="—"
            value={details.hourly}
            onChangeText={(hourly) => change({ hourly })}
          />
        </View>
        {sellsPasses ? null : (
          <View style={styles.part}>
            <AmountField
              label="Price per day (KES)"
              placeholder="—"
              value={details.daily}
              onChangeText={(daily) => change({ daily })}
            />
          </View>
        )}
      </View>
      <Text style={type.caption}>{captionFor(category)}</Text>
    </View>
  )
}

/**
 * `flex: 1` shares the row equally, and lets the hourly field fill it when it stands alone.
 * Aligning to the end keeps the inputs level if one label wraps.
 */
const styles = StyleSheet.create({
  prices: { gap: space.sm },
  pair: { flexDirection: 'row', alignItems: 'flex-end', gap: space.md },
  part: { flex: 1 },
  note: {
    ...type.note,
    color: colors.amber,
    backgroundColor: colors.amberTint,
    padding: space.md,
    borderRadius: space.sm,
  },
})
