import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import { useT } from '@/core/i18n/language'

import { cardText } from './cardText'
import { Heading } from './Heading'
import { Pressable } from './Pressable'
import { colors, space, type } from './theme'

const TILES_IN_A_ROW = 10
const GAP = space.md

type TileRowProps<Item> = {
  title: string
  items: readonly Item[]
  /** Somebody pays for these: they are no kind of their own that could be opened. */
  sponsored?: boolean
  onSeeAll?: () => void
  renderTile: (item: Item, width: number) => ReactNode
}

/** Things of one kind, in a row that scrolls sideways. */
export function TileRow<Item>({
  title,
  items,
  sponsored = false,
  onSeeAll,
  renderTile,
}: TileRowProps<Item>) {
  const t = useT()
  const { width, fontScale } = useWindowDimensions()
  // The third tile peeks in, to show that there is more. With large letters the second one does.
  const usualWidth = Math.min(200, Math.round((width - 40) / 2.25))
  const tileWidth = Math.min(width - 64, Math.round(usualWidth * Math.max(1, fontScale)))
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <Heading numberOfLines={2} size="h2" style={styles.title}>
          {title}
          {sponsored ? null : <Text style={styles.count}> · {items.length}</Text>}
        </Heading>
        {sponsored ? (
          <Text style={cardText.small}>{t('Sponsored')}</Text>
        ) : onSeeAll ? (
          <Pressable
            role="button"
            aria-label={t('See all {what}', { what: title })}
            onPress={onSeeAll}
            style={styles.seeAll}
          >
            <Text style={type.link}>{t('See all ›')}</Text>
          </Pressable>
        ) : null}
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        snapToInterval={tileWidth + GAP}
        decelerationRate="fast"
        contentContainerStyle={styles.rail}
      >
        {items.slice(0, TILES_IN_A_ROW).map((item) => renderTile(item, tileWidth))}
      </ScrollView>
    </View>
  )
}

const styles = StyleSheet.create({
  section: { paddingBottom: space.xl },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: space.md,
    minHeight: 48,
    paddingHorizontal: space.lg,
  },
  title: { flex: 1 },
  count: { ...type.label, color: colors.muted },
  seeAll: { minHeight: 44, justifyContent: 'center' },
  rail: { gap: GAP, paddingHorizontal: space.lg },
})
