import { StyleSheet, Text, View } from 'react-native'

import type { ListingSummary } from '@/core/api/records/listing'
import { categoryKey, compactKes } from '@/core/format/prices'
import { MapPin, mapPinSize } from '@/core/map/MapPin'
import { category, colors, emoji, font, iconFor, radius } from '@/core/ui/theme'
import { useRenterPrice, type AllIn } from '@/entities/listing/useRenterPrice'
import { isServiceCategory } from '@/rules'

/** "2.6K" and "/d". Services show their cheapest; what is only quoted on request shows nothing. */
function pinPrice(listing: ListingSummary, allIn: AllIn): { price: string; unit: string } {
  const { price_per_day: perDay, price_per_hour: perHour, price_from: from } = listing
  if (isServiceCategory(listing.category)) return { price: compactKes(from), unit: '' }
  if (perDay) return { price: compactKes(allIn(perDay, listing)), unit: '/d' }
  if (perHour) return { price: compactKes(allIn(perHour, listing)), unit: '/h' }
  return { price: '', unit: '' }
}

/** How much of the map the price of a place takes. */
export function usePricePinSize() {
  const { allIn } = useRenterPrice()
  return (listing: ListingSummary, sponsored: boolean) => {
    const { price, unit } = pinPrice(listing, allIn)
    return mapPinSize(price + unit, sponsored || Boolean(listing.offer_percent))
  }
}

type PricePinProps = { listing: ListingSummary; selected: boolean; sponsored: boolean }

/** A place on the map, with its price and what its owner takes off it. */
export function PricePin({ listing, selected, sponsored }: PricePinProps) {
  const { allIn } = useRenterPrice()
  const { price, unit } = pinPrice(listing, allIn)
  const group = categoryKey(listing.category)
  return (
    <MapPin
      icon={iconFor(listing.category, group)}
      color={category[group].tint}
      text={price}
      unit={unit}
      selected={selected}
      sponsored={sponsored}
    >
      {listing.offer_percent ? (
        <View style={styles.offer}>
          <Text style={styles.offerText}>−{listing.offer_percent}%</Text>
        </View>
      ) : null}
    </MapPin>
  )
}

const styles = StyleSheet.create({
  offer: {
    position: 'absolute',
    top: 2,
    right: 0,
    paddingHorizontal: 4,
    borderRadius: radius.pill,
    backgroundColor: colors.good,
  },
  offerText: { ...emoji(9), fontFamily: font.bold, color: colors.white },
})
