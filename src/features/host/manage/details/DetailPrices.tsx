import { StyleSheet, Text, View } from 'react-native'

import type { ManagedListing } from '@/core/api/records/listing'
import { FieldRow } from '@/core/ui/FieldRow'
import { Fields } from '@/core/ui/Fields'
import { Notice } from '@/core/ui/Notice'
import { space, type } from '@/core/ui/theme'
import { groupOf, isDayPassCategory, type ListingCategory } from '@/rules'

import { pricesDiffer, type Details } from '../../detailsForm'
import { ABOUT_VENUE_PRICES, PriceField } from '../../PriceField'

export type DetailPartProps = {
  listing: ManagedListing
  details: Details
  change: (part: Partial<Details>) => void
}

const ABOUT = 'Fill one or both. With both, a day never costs more than the day price'

function captionFor(category: ListingCategory): string {
  if (isDayPassCategory(category)) {
    return 'Hours never cost more than a day pass. Leave empty to sell passes and memberships only.'
  }
  switch (groupOf(category)) {
    case 'venue':
      return ABOUT_VENUE_PRICES
    case 'car':
      return `${ABOUT}; the hourly price lets renters take the car for a few hours.`
    default:
      return `${ABOUT}.`
  }
}

export function DetailPrices({ listing, details, change }: DetailPartProps) {
  const { category } = listing
  const group = groupOf(category)
  if (group === 'services') {
    return <Text style={type.bodyS}>Prices are on your menu: Services & menu.</Text>
  }
  return (
    <View style={styles.prices}>
      {group === 'stays' ? (
        <PriceField
          per="daily"
          label="Price per night (KES)"
          placeholder="—"
          hint="Cleaning fee, extra guests and discounts: Stay settings."
          prices={details}
          change={change}
        />
      ) : (
        <TimePrices listing={listing} details={details} change={change} />
      )}
      {pricesDiffer(listing, details) ? (
        <Notice
          inset
          tone="amber"
          text="New prices apply to new bookings only — bookings already made keep their price."
        />
      ) : null}
    </View>
  )
}

function TimePrices({ listing: { category }, details, change }: DetailPartProps) {
  const sellsPasses = isDayPassCategory(category)
  const parts = { prices: details, change, placeholder: '—' }
  return (
    <Fields>
      <FieldRow>
        <PriceField
          {...parts}
          per="hourly"
          label={sellsPasses ? 'Per hour (optional)' : 'Price per hour (KES)'}
        />
        {sellsPasses ? null : <PriceField {...parts} per="daily" label="Price per day (KES)" />}
      </FieldRow>
      <Text style={type.caption}>{captionFor(category)}</Text>
    </Fields>
  )
}

const styles = StyleSheet.create({
  prices: { gap: space.sm },
})
