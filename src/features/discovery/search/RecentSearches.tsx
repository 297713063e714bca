import { StyleSheet, Text, View } from 'react-native'

import { Caption } from '@/core/ui/Caption'
import { HeadRow } from '@/core/ui/HeadRow'
import { Pressable } from '@/core/ui/Pressable'
import { colors, space, type } from '@/core/ui/theme'

import type { useRecentSearches } from './useRecentSearches'

type RecentSearchesProps = Pick<
  ReturnType<typeof useRecentSearches>,
  'recent' | 'forget' | 'clear'
> & { onPick: (text: string) => void }

/** What was searched for before, to search for again. */
export function RecentSearches({ recent, forget, clear, onPick }: RecentSearchesProps) {
  if (recent.length === 0) {
    return (
      <Text style={type.bodyS}>
        Try “Kasarani pitch”, “Fielder”, “parking CBD”, “hike”, “run club”, a team name or @someone.
      </Text>
    )
  }
  return (
    <View>
      <HeadRow link="Clear" label="Clear recent searches" onPress={clear}>
        <Caption>RECENT SEARCHES</Caption>
      </HeadRow>
      {recent.map((text) => (
        <View key={text} style={[styles.row, styles.ruled]}>
          <Pressable
            role="button"
            aria-label={text}
            onPress={() => onPick(text)}
            style={styles.text}
          >
            <Text numberOfLines={1} style={type.body}>
              🕐 {text}
            </Text>
          </Pressable>
          <Pressable
            role="button"
            aria-label={`Remove ${text}`}
            onPress={() => forget(text)}
            style={styles.remove}
          >
            <Text style={styles.cross}>✕</Text>
          </Pressable>
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  text: { flex: 1, minHeight: 48, justifyContent: 'center', paddingRight: space.sm },
  remove: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  cross: { ...type.note, color: colors.muted },
})
