import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { List } from '@/core/ui/List'
import { colors, space, type } from '@/core/ui/theme'

type Line = { id: string; words: string }

const PAGE = 20
const LAST = 200

const lines = (count: number): Line[] =>
  Array.from({ length: count }, (_, index) => ({ id: `line-${index}`, words: `Row ${index + 1}` }))

export function KitList() {
  const [count, setCount] = useState(PAGE)
  const [loadingMore, setLoadingMore] = useState(false)

  const loadMore = () => {
    if (loadingMore || count >= LAST) return
    setLoadingMore(true)
    setTimeout(() => {
      setCount((now) => now + PAGE)
      setLoadingMore(false)
    }, 600)
  }

  return (
    <View style={styles.window}>
      <List
        data={lines(count)}
        keyExtractor={(line) => line.id}
        renderItem={renderLine}
        nestedScrollEnabled
        loadingMore={loadingMore}
        onEndReached={loadMore}
        onRefresh={async () => setCount(PAGE)}
      />
    </View>
  )
}

const renderLine = ({ item }: { item: Line }) => <Text style={styles.line}>{item.words}</Text>

const styles = StyleSheet.create({
  window: { height: 240 },
  line: {
    ...type.body,
    paddingVertical: space.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
})
