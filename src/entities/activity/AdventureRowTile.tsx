import { StyleSheet, Text, View } from 'react-native'

import { whenText } from '@/core/format/dates'
import { formatDistance } from '@/core/format/figures'
import { withWholeAmounts } from '@/core/format/lines'
import { cardText } from '@/core/ui/cardText'
import { Prose } from '@/core/ui/Prose'
import { colors } from '@/core/ui/theme'

import { AdventureFrame, type AdventureTileProps } from './AdventureFrame'
import { kindBadge } from './looks'
import { priceLine } from './tileText'

/** An activity in a row that scrolls sideways. */
export function AdventureRowTile({ width, ...tile }: AdventureTileProps & { width: number }) {
  const { a } = tile
  const badge = kindBadge(a)
  const when = a.next && whenText(a.next.startAt)
  return (
    <View style={{ width }}>
      <AdventureFrame
        {...tile}
        label={when ? `${a.title}, ${when}` : a.title}
        aspectRatio={1}
        badges={badge ? [badge] : []}
      >
        <Prose numberOfLines={2} style={cardText.rowTitle}>
          {a.title}
        </Prose>
        {when ? (
          <Prose style={cardText.small}>
            {when}
            {a.distance_m == null ? '' : ` · ${formatDistance(a.distance_m)}`}
          </Prose>
        ) : null}
        <Text style={[cardText.rowPrice, a.priceCents <= 0 && styles.free]}>
          {withWholeAmounts(priceLine(a, 'Any amount'))}
          {a.rating ? (
            <Text style={cardText.meta}>{` · ★\u00a0${a.rating.toFixed(1)}`}</Text>
          ) : null}
        </Text>
      </AdventureFrame>
    </View>
  )
}

const styles = StyleSheet.create({ free: { color: colors.good } })
