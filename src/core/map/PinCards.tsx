import type { ReactNode } from 'react'
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native'

import { space, type } from '@/core/ui/theme'

type PinCardsProps = { cards: readonly { key: string; card: ReactNode }[] }

/** All that is at one pin of a map, card beside card. */
export function PinCards({ cards }: PinCardsProps) {
  const width = useWindowDimensions().width - 2 * space.lg
  const hasMore = cards.length > 1
  return (
    <>
      <ScrollView
        horizontal
        scrollEnabled={hasMore}
        snapToInterval={width + space.sm}
        decelerationRate="fast"
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.cards}
      >
        {cards.map(({ key, card }) => (
          <View key={key} style={{ width }}>
            {card}
          </View>
        ))}
      </ScrollView>
      {hasMore ? <Text style={styles.swipe}>{`${cards.length} here · swipe`}</Text> : null}
    </>
  )
}

const styles = StyleSheet.create({
  cards: { gap: space.sm, paddingHorizontal: space.lg },
  swipe: { ...type.caption, textAlign: 'center' },
})
