/*
 * Draws the free slots it is given as a sideways row of cards, under a heading whose wording
 * follows the clock. Nothing is filtered or sorted here, and an empty list would still leave the
 * heading standing, so what is shown, and whether, is up to the caller. Cards are keyed by
 * listing, which means one slot for each listing; its further times are only a number on the card.
 * A press hands the whole slot to `bookSlot`.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native'

import type { FreeSlot } from '@/core/api/records/happening'
import { formatTime } from '@/core/format/dates'
import { formatDistance } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { cardText } from '@/core/ui/cardText'
import { Heading } from '@/core/ui/Heading'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { HOUR_MS, formatKes } from '@/rules'

import { freeWord } from './days'
import { bookSlot } from './looks'

/** Pitches and courts with an hour left today, each a tap away from the booking. */
export const FreeTonight = ({ slots }: { slots: FreeSlot[] }) => (
  <View style={styles.strip}>
    <Heading style={styles.heading}>⏱️ Free {freeWord(useNow(60_000))}</Heading>
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.row}
    >
      {slots.map((slot) => (
        <SlotCard key={slot.listingId} slot={slot} />
      ))}
    </ScrollView>
  </View>
)

function SlotCard({ slot }: { slot: FreeSlot }) {
  const { allIn } = useRenterPrice()
  const { title, category, startAt, endAt, moreTimes, distanceM } = slot
  // The length in hours, not rounded: from 18:00 to 19:30 gives 1.5 and reads "1.5 h".
  const hours = (Date.parse(endAt) - Date.parse(startAt)) / HOUR_MS
  // The usual price further down goes through the same `allIn`, so that both amounts on the card
  // are on the same footing. Whether it shows at all is decided on the bare cents: 150000 against
  // a usual 200000 shows it struck through, equal amounts don't.
  const price = formatKes(allIn(slot.priceCents, slot))
  // Tested against null, not for truth, so that a distance of 0 is still written out.
  const where = [slot.place ?? slot.categoryLabel, distanceM != null && formatDistance(distanceM)]
  return (
    <Pressable
      role="button"
      aria-label={`${title}, free at ${formatTime(startAt)}, ${price}`}
      onPress={() => bookSlot(slot)}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={styles.photo}>
        {slot.photo ? (
          <Picture path={slot.photo} style={StyleSheet.absoluteFill} />
        ) : (
          <Text style={styles.icon}>{category === 'sports_court' ? '🎾' : '⚽'}</Text>
        )}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={cardText.rowTitle}>
          {title}
        </Text>
        <Prose style={styles.time}>
          {`${formatTime(startAt)} · ${hours} h`}
          {moreTimes > 0 ? ` · +${moreTimes} more` : ''}
        </Prose>
        <Text numberOfLines={1} style={cardText.small}>
          {joined(...where)}
        </Text>
        <Text style={cardText.rowPrice}>
          {price}
          {slot.priceCents < slot.usualCents ? (
            <>
              {' '}
              <Prose style={styles.usual}>{formatKes(allIn(slot.usualCents, slot))}</Prose>
            </>
          ) : null}
        </Text>
        {slot.priceLabel ? (
          <Text numberOfLines={1} style={cardText.small}>
            {slot.priceLabel}
          </Text>
        ) : null}
      </View>
    </Pressable>
  )
}

/**
 * The picture fills its box absolutely and adds no height of its own, so `photo` needs the fixed
 * 84. The card clips what overflows, which rounds the picture's upper corners too.
 */
const styles = StyleSheet.create({
  strip: { gap: space.sm },
  heading: { paddingHorizontal: space.lg },
  row: { gap: space.md, paddingHorizontal: space.lg },
  card: {
    width: 180,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    overflow: 'hidden',
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.85 },
  photo: {
    height: 84,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.forestTint,
  },
  icon: emoji(30),
  texts: { padding: space.sm, gap: 1 },
  time: { ...type.note, color: colors.ink },
  usual: { ...cardText.small, textDecorationLine: 'line-through' },
})
