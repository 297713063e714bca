import { StyleSheet, Text } from 'react-native'

import type { AdventureSummary } from '@/core/api/records/activity'
import { whenText } from '@/core/format/dates'
import { cardText } from '@/core/ui/cardText'
import { Prose } from '@/core/ui/Prose'
import { colors, font } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { AdventureFrame, type AdventureTileProps } from './AdventureFrame'
import { kindBadge } from './looks'
import { factsLine, priceLine, roomText } from './tileText'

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
export function AdventureTile(tile: AdventureTileProps) {
  const { a } = tile
  const room = roomText(a)
  return (
    <AdventureFrame {...tile} label={a.title} aspectRatio={16 / 9} badges={badgesOf(a)}>
      <Prose numberOfLines={2} style={cardText.title}>
        {a.title}
      </Prose>
      <Text style={cardText.meta}>{factsLine(a)}</Text>
      {a.next && (
        <Text style={cardText.meta}>
          <Prose style={styles.when}>{whenText(a.next.startAt)}</Prose>
          {room ? ` · ${room}` : ''}
        </Text>
      )}
      <Prose style={[cardText.price, a.priceCents <= 0 && styles.free]}>
        {priceLine(a, 'Contributions — any amount')}
        {a.passPriceCents ? ` · pass ${formatKes(a.passPriceCents)}/mo` : ''}
        {a.rating ? (
          <Text style={cardText.meta}>
            {`  ★\u00a0${a.rating.toFixed(1)}\u00a0(${a.reviewCount})`}
          </Text>
        ) : null}
      </Prose>
    </AdventureFrame>
  )
}

const styles = StyleSheet.create({
  when: { fontFamily: font.semibold, color: colors.ink },
  free: { color: colors.good },
})
