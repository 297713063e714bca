/*
 * Draws one item as a pressable card, in the list below its day and at a pin of the map. Words,
 * icon and colours come from the helpers in looks and days, so the card itself mostly decides what
 * is left out when a value is missing. The whole card is one button: a press anywhere on it, the
 * pill included, goes to openItem.
 */
import { StyleSheet, Text, View } from 'react-native'

import type { HappeningItem } from '@/core/api/records/happening'
import { formatTime } from '@/core/format/dates'
import { formatDistance } from '@/core/format/figures'
import { unbroken } from '@/core/format/lines'
import { Badge } from '@/core/ui/Badge'
import { cardText } from '@/core/ui/cardText'
import { Picture } from '@/core/ui/Picture'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, radius, space, tone, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import type { DateText } from '@/rules'

import { dayKey, dayTitle, startsIn } from './days'
import { iconOf, KIND_STYLE, openItem, pillText, priceText, spotsText } from './looks'

type HappeningCardProps = {
  i: HappeningItem
  /**
   * The Nairobi date that "Today" and "Tomorrow" are told by. It comes from the caller, so that
   * cards and headings on one screen agree.
   */
  today: DateText
  /** Where it doesn't stand below its day. */
  tellsDay?: boolean
}

/** Something that is on, with what to do about it. */
export function HappeningCard({ i, today, tellsDay = false }: HappeningCardProps) {
  // KIND_STYLE must have an entry for the kind, as taking fields from undefined throws.
  const { label, color, tint } = KIND_STYLE[i.kind]
  // Stays empty without a start. Then "when" is empty too, the spoken label skips it, and the card
  // reads "Time TBC".
  const time = i.startAt && formatTime(i.startAt)
  const pill = pillText(i)
  // Nobody going gives false and a missing price or count gives no string; the filter drops both,
  // so no stray separator is left. Each fact goes through unbroken before the joining, which
  // leaves the ordinary spaces around the dots as places to wrap.
  const facts = [priceText(i), spotsText(i), i.going > 0 && `${i.going} going`]
    .filter((fact) => typeof fact === 'string')
    .map(unbroken)
  // Worked out even where the card doesn't show the day: a screen reader may land on the card
  // without its heading, so the spoken label names the day in either case.
  const when = time && `${dayTitle(dayKey(i.startAt), today)} ${time}`
  // Joining fills the pill with the kind's colour and white text; for other actions it stays pale.
  const isOpen = i.action === 'join'
  return (
    <Pressable
      role="button"
      aria-label={[i.title, when, pill].filter(Boolean).join('. ')}
      onPress={() => openItem(i)}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
    >
      <View style={[styles.thumb, { backgroundColor: tint }]}>
        {i.photo ? (
          <Picture path={i.photo} style={StyleSheet.absoluteFill} />
        ) : (
          <Text style={styles.icon}>{iconOf(i)}</Text>
        )}
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text style={[type.micro, { color }]}>{label}</Text>
          <Soon startAt={i.startAt} />
        </View>
        <Prose numberOfLines={2} style={cardText.title}>
          {i.title}
        </Prose>
        <View style={styles.where}>
          <Text style={styles.time}>{unbroken((tellsDay ? when : time) ?? 'Time TBC')}</Text>
          {i.place ? (
            <Text numberOfLines={1} style={styles.place}>{`\u00a0· ${i.place}`}</Text>
          ) : null}
          {i.distanceM == null ? null : (
            <Text style={cardText.meta}>{unbroken(` · ${formatDistance(i.distanceM)}`)}</Text>
          )}
        </View>
        {i.subtitle ? (
          <Text numberOfLines={1} style={cardText.meta}>
            {i.subtitle}
          </Text>
        ) : null}
        <View style={styles.foot}>
          <Text style={styles.facts}>{facts.join(' · ')}</Text>
          <Text style={[styles.pill, isOpen && [styles.open, { backgroundColor: color }]]}>
            {pill}
          </Text>
        </View>
      </View>
    </Pressable>
  )
}

/**
 * The clock is read in here and not in the card, so that its tick by itself redraws no more than
 * the badge.
 */
function Soon({ startAt }: Pick<HappeningItem, 'startAt'>) {
  // Null beyond 180 minutes either way, so no badge then. A start 90 minutes ahead reads "In 2 h",
  // as 1.5 is rounded up, and one 20 minutes ago still reads "Starting now".
  const soon = startsIn(startAt, useNow(60_000))
  return soon ? <Badge look={tone.amber}>{soon}</Badge> : null
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: space.md,
    padding: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
  pressed: { opacity: 0.85 },
  thumb: {
    width: 80,
    height: 80,
    borderRadius: radius.md,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
  icon: emoji(30),
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  where: { flexDirection: 'row', alignItems: 'baseline' },
  time: { ...type.note, color: colors.ink },
  // It gives way, so that the distance isn't cut.
  place: { ...cardText.meta, flexShrink: 1 },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: space.sm,
    marginTop: 4,
  },
  facts: { ...cardText.meta, flexGrow: 1, flexShrink: 1 },
  pill: {
    ...type.tag,
    borderRadius: radius.pill,
    overflow: 'hidden',
    paddingHorizontal: 10,
    paddingVertical: 5,
    backgroundColor: colors.page,
  },
  open: { color: colors.white },
})
