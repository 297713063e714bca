/*
 * Shows what meets at a pressed pin as cards over the lower part of the map. Previews makes one
 * keyed card per item and leaves their arrangement to PinCards. A card is drawn from its item
 * alone, with small helpers wording the price and the room left. Pressing it opens that item,
 * while the cross on any of them calls the one onClose they share.
 */
import { StyleSheet, Text, View } from 'react-native'

import { whenText } from '@/core/format/dates'
import { countOf, formatDistance } from '@/core/format/figures'
import { PinCards } from '@/core/map/PinCards'
import { Caption } from '@/core/ui/Caption'
import { cardText } from '@/core/ui/cardText'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { shadow } from '@/core/ui/shadow'
import { activity, colors, emoji, font, radius, space, type } from '@/core/ui/theme'
import { spotNoun, typeIcon } from '@/entities/activity/looks'
import { formatKes, type AdventureKind } from '@/rules'

import type { ActivityItem } from './activityGroups'

type PreviewsProps = {
  items: ActivityItem[]
  mode: AdventureKind
  onOpen: (item: ActivityItem) => void
  onClose: () => void
}

/** All that meets at the pressed pin, card by card. */
export const Previews = ({ items, mode, onOpen, onClose }: PreviewsProps) => (
  <View style={styles.previews}>
    <PinCards
      cards={items.map((item) => ({
        key: item.id,
        card: (
          <PreviewCard
            a={item}
            color={activity[mode].color}
            onPress={() => onOpen(item)}
            onClose={onClose}
          />
        ),
      }))}
    />
  </View>
)

/** "3 spots left". Nothing where no tickets are sold. */
function roomOf({ kind, ticketing, next }: ActivityItem): { text: string; isFull: boolean } | null {
  // Room is counted for the next date, so without one there is no number to show.
  if (!ticketing || !next) return null
  const left = next.spotsLeft
  // The loose comparison catches undefined as well as null, but lets 0 through, which has to be
  // told as full.
  if (left == null) return null
  // Anything below 0 counts as full too, so a card can't read "-1 spots left".
  if (left <= 0) return { text: kind === 'event' ? 'Sold out' : 'Full — waitlist', isFull: true }
  return { text: `${countOf(left, spotNoun(kind))} left`, isFull: false }
}

/** "From KES 500". That it is for one person would leave no room for what is left. */
function priceOf({ ticketing, tiered, priceCents }: ActivityItem): string {
  // Asked before the price, or contributions with a price of 0 would read "Free". For tickets in
  // tiers, 50,000 cents become "From KES 500".
  if (!ticketing) return 'Contributions — any amount'
  if (priceCents === 0) return 'Free'
  return `${tiered ? 'From ' : ''}${formatKes(priceCents)}`
}

/**
 * The colour has to be a six-digit hex value, because the picture's background appends 1A to it as
 * opacity: 26 of 255, about a tenth.
 */
type PreviewCardProps = { a: ActivityItem; color: string; onPress: () => void; onClose: () => void }

/**
 * The cross lies beside the card's Pressable and not inside it, so that closing doesn't also open
 * the activity and a screen reader finds two buttons. Coming second, it is drawn on top.
 */
function PreviewCard({ a, color, onPress, onClose }: PreviewCardProps) {
  // Without a next date this is empty: the label is then the title alone and the card says "No
  // date yet".
  const when = a.next && whenText(a.next.startAt)
  // Null leaves out the whole part with its dot, so no separator is left hanging after the price.
  const room = roomOf(a)
  return (
    <View>
      <Pressable
        role="button"
        aria-label={when ? `${a.title}, ${when}` : a.title}
        onPress={onPress}
        style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      >
        <View style={[styles.thumb, { backgroundColor: `${color}1A` }]}>
          {a.cover ? (
            <Picture path={a.cover.thumb} style={StyleSheet.absoluteFill} />
          ) : (
            <Text style={emoji(30)}>{typeIcon(a.type)}</Text>
          )}
        </View>
        <View style={styles.texts}>
          <View style={styles.besideClose}>
            {a.sponsored ? (
              <Text style={cardText.small}>Sponsored</Text>
            ) : (
              <Caption color={color}>{a.typeLabel.toUpperCase()}</Caption>
            )}
            <Text numberOfLines={1} style={type.title}>
              {a.title}
            </Text>
          </View>
          <Text numberOfLines={1} style={cardText.small}>
            <Text style={styles.when}>{when ?? 'No date yet'}</Text>
            {a.distance_m == null ? '' : ` · ${formatDistance(a.distance_m)}`}
          </Text>
          <Text numberOfLines={1} style={cardText.rowPrice}>
            {priceOf(a)}
            {room ? (
              <Text
                style={[cardText.small, room.isFull && styles.full]}
              >{`  ·  ${room.text}`}</Text>
            ) : null}
            {a.rating ? (
              <Text style={cardText.small}>{`  ·  ★ ${a.rating.toFixed(1)}`}</Text>
            ) : null}
          </Text>
        </View>
      </Pressable>
      <Pressable role="button" aria-label="Close preview" onPress={onClose} style={styles.close}>
        <Text style={type.note}>✕</Text>
      </Pressable>
    </View>
  )
}

/**
 * besideClose keeps 36 free on the right. Together with the card's own padding, that ends a long
 * title before it runs under the cross, which is 48 wide to be easy to hit.
 */
const styles = StyleSheet.create({
  previews: { position: 'absolute', left: 0, right: 0, bottom: 72, gap: space.xs },
  card: {
    flexDirection: 'row',
    gap: space.md,
    padding: space.md,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
    ...shadow,
  },
  pressed: { opacity: 0.92 },
  thumb: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    overflow: 'hidden',
  },
  texts: { flex: 1 },
  besideClose: { marginRight: 36 },
  when: { fontFamily: font.semibold, color: colors.ink },
  full: { color: colors.error },
  close: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
  },
})
