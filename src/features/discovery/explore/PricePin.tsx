import { StyleSheet, Text, View } from 'react-native'

import type { ListingSummary } from '@/core/api/records/listing'
import { categoryKey, compactKes } from '@/core/format'
import { lightShadow } from '@/core/ui/shadow'
import { category, colors, emoji, font, iconFor, radius, space, type } from '@/core/ui/theme'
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

type PricePinProps = { listing: ListingSummary; selected: boolean; sponsored: boolean }

/** The face of a place on the map. Its point is the middle of the lower edge. */
export function PricePin({ listing, selected, sponsored }: PricePinProps) {
  const { allIn } = useRenterPrice()
  const { price, unit } = pinPrice(listing, allIn)
  const group = categoryKey(listing.category)
  return (
    <View style={[styles.pin, selected && styles.larger]}>
      <View style={[styles.pill, sponsored && styles.sponsored, selected && styles.selected]}>
        <View
          style={[styles.icon, { backgroundColor: selected ? colors.white : category[group].tint }]}
        >
          <Text style={styles.emoji}>{iconFor(listing.category, group)}</Text>
        </View>
        {price ? (
          <Text style={[styles.price, selected && styles.onInk]}>
            {price}
            <Text style={[styles.unit, selected && styles.unitOnInk]}>{unit}</Text>
          </Text>
        ) : null}
      </View>
      <View style={[styles.point, selected && styles.pointOfInk]} />
      {sponsored && (
        <View accessible accessibilityLabel="Sponsored" style={styles.star}>
          <Text style={styles.starMark}>★</Text>
        </View>
      )}
      {listing.offer_percent ? (
        <View style={styles.offer}>
          <Text style={styles.offerText}>−{listing.offer_percent}%</Text>
        </View>
      ) : null}
    </View>
  )
}

/** A phone cuts a marker off at its own edges: the marks on its corners need this much around. */
const ROOM = 10

const styles = StyleSheet.create({
  pin: { alignItems: 'center', paddingTop: ROOM, paddingHorizontal: ROOM },
  larger: { transform: [{ scale: 1.12 }], transformOrigin: 'bottom' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    minHeight: 28,
    paddingHorizontal: 5,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
    ...lightShadow,
  },
  sponsored: { borderWidth: 2, borderColor: colors.lime },
  selected: { borderWidth: 1, borderColor: colors.ink, backgroundColor: colors.ink },
  icon: {
    width: 18,
    height: 18,
    borderRadius: 9,
    alignItems: 'center',
    justifyContent: 'center',
  },
  emoji: emoji(10),
  price: { ...type.tag, paddingRight: 3 },
  unit: { ...type.micro, fontFamily: font.medium },
  onInk: { color: colors.white },
  unitOnInk: { color: colors.softWhite },
  point: {
    width: 0,
    height: 0,
    borderLeftWidth: 5,
    borderRightWidth: 5,
    borderTopWidth: 6,
    borderLeftColor: 'transparent',
    borderRightColor: 'transparent',
    borderTopColor: colors.white,
  },
  pointOfInk: { borderTopColor: colors.ink },
  star: {
    position: 'absolute',
    top: 3,
    left: 3,
    width: 16,
    height: 16,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.forest,
  },
  starMark: { ...emoji(9), color: colors.lime },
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
