import { StyleSheet, Text, View } from 'react-native'

import type { AdventureSummary } from '@/core/api/records/activity'
import { formatKes } from '@/core/format'
import { cardText } from '@/core/ui/cardText'
import { PhotoBadges } from '@/core/ui/PhotoBadges'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, space } from '@/core/ui/theme'
import { SaveHeart } from '@/entities/listing/SaveHeart'

import { AdventureCover } from './AdventureCover'
import { whenText } from './dates'
import { kindBadge } from './looks'
import { factsLine, priceLine, roomText } from './tileText'

export type AdventureTileProps = {
  a: AdventureSummary
  onPress: (a: AdventureSummary) => void
  /** Its host pays for the spot. */
  sponsored?: boolean
}

const attendanceBadge = { in_person: null, online: '🌐 Online', hybrid: '🌐 + in person' }

function badgesOf(a: AdventureSummary) {
  const texts = [
    a.recurrence === 'weekly' && 'Weekly',
    attendanceBadge[a.attendance],
    a.contributionsOpen && (a.ticketing ? '🤝 Cause' : '🤝 Fundraiser'),
  ]
  return [kindBadge(a), ...texts.map((text) => text && { text })].filter((badge) => !!badge)
}

/** An activity in a list, as wide as the list. */
export function AdventureTile({ a, onPress, sponsored = false }: AdventureTileProps) {
  const room = roomText(a)
  return (
    <View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={a.title}
        onPress={() => onPress(a)}
        style={({ pressed }) => [styles.tile, pressed && styles.pressed]}
      >
        <AdventureCover path={a.cover?.card} type={a.type} aspectRatio={16 / 9} />
        <PhotoBadges badges={badgesOf(a)} />
        <View>
          {sponsored && <Text style={cardText.small}>Sponsored</Text>}
          <Text numberOfLines={2} style={cardText.title}>
            {a.title}
          </Text>
          <Text style={cardText.meta}>{factsLine(a)}</Text>
          {a.next && (
            <Text style={cardText.meta}>
              <Text style={styles.when}>{whenText(a.next.startAt)}</Text>
              {room ? ` · ${room}` : ''}
            </Text>
          )}
          <Text style={[cardText.price, a.priceCents <= 0 && styles.free]}>
            {priceLine(a, 'Contributions — any amount')}
            {a.passPriceCents ? ` · pass ${formatKes(a.passPriceCents)}/mo` : ''}
            {a.rating ? (
              <Text style={cardText.meta}>
                {'  '}★ {a.rating.toFixed(1)} ({a.reviewCount})
              </Text>
            ) : null}
          </Text>
        </View>
      </Pressable>
      <SaveHeart kind="adventure" id={a.id} onLight={!a.cover} />
    </View>
  )
}

const styles = StyleSheet.create({
  tile: { gap: space.sm },
  pressed: { opacity: 0.9 },
  when: { fontFamily: font.semibold, color: colors.ink },
  free: { color: colors.success },
})
