/*
 * Lays the cards of the selected pin over the bottom of the map, with a button above them to
 * close. Items use the same card as the list; free slots get a smaller one of their own, which
 * leads to booking. Both are turned into pairs of key and card, so that PinCards needs to know
 * nothing of what is on them.
 */
import { StyleSheet, Text, View } from 'react-native'

import type { FreeSlot } from '@/core/api/records/happening'
import { formatTime } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { PinCards } from '@/core/map/PinCards'
import { Caption } from '@/core/ui/Caption'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { shadow } from '@/core/ui/shadow'
import { colors, radius, space, type } from '@/core/ui/theme'
import { useNow, useToday } from '@/core/ui/useNow'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { formatKes } from '@/rules'

import { freeWord } from './days'
import { HappeningCard } from './HappeningCard'
import { bookSlot, KIND_STYLE } from './looks'
import type { MapPlace } from './mapPlaces'

/** All that is at one pin of the map, card by card. */
export function PlacePager({ place, onClose }: { place: MapPlace; onClose: () => void }) {
  const today = useToday()
  // Items come before slots. There is no day heading here, hence tellsDay.
  const cards = [
    ...place.items.map((item) => ({
      key: item.id,
      card: <HappeningCard i={item} today={today} tellsDay />,
    })),
    ...place.slots.map((slot) => ({ key: slot.listingId, card: <FreeTonightCard s={slot} /> })),
  ]
  return (
    <View style={styles.pager}>
      <Pressable
        role="button"
        aria-label="Close and go back to the map"
        onPress={onClose}
        style={styles.close}
      >
        <Text style={type.h3}>✕</Text>
      </Pressable>
      <PinCards cards={cards} />
    </View>
  )
}

function FreeTonightCard({ s }: { s: FreeSlot }) {
  // The price shown is what allIn makes of the slot, not the bare priceCents.
  const { allIn } = useRenterPrice()
  // Before 15:00 in Nairobi the caption says "FREE TODAY", from 15:00 on "FREE TONIGHT". The clock
  // keeps it right while the card stays open.
  const word = freeWord(useNow(60_000)).toUpperCase()
  // Empty when the shown time is the only one, so the line goes straight on to the place.
  const more = s.moreTimes > 0 ? ` · +${countOf(s.moreTimes, 'more time')}` : ''
  return (
    <Pressable role="button" onPress={() => bookSlot(s)} style={styles.slot}>
      <Caption color={KIND_STYLE.game.color}>{`⏱️ FREE ${word}`}</Caption>
      <Text numberOfLines={1} style={type.title}>
        {s.title}
      </Text>
      <Text numberOfLines={1} style={type.bodyS}>
        {`${formatTime(s.startAt)}${more} · ${s.place ?? s.categoryLabel}`}
      </Text>
      <Prose style={type.link}>{`${formatKes(allIn(s.priceCents, s))} · Book ›`}</Prose>
    </Pressable>
  )
}

/**
 * The pager hangs from the bottom and grows upwards, so the close button moves up with taller
 * cards.
 */
const styles = StyleSheet.create({
  pager: { position: 'absolute', left: 0, right: 0, bottom: space.lg, gap: space.sm },
  close: {
    alignSelf: 'flex-end',
    marginRight: space.lg,
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.white,
    ...shadow,
  },
  slot: {
    gap: 2,
    padding: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
})
