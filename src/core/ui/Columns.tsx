import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from './Pressable'
import { colors, font, space, type } from './theme'

const HEIGHT = 110

type Column = {
  key: string
  /** Below the bar. */
  label: string
  /** Above it. */
  top?: string
  value: number
  /** How much of the height its bar has at least, in percent. */
  least?: number
  /** What a screen reader says: "January 2027: KES 4,000". */
  told: string
}

type ColumnsProps = {
  columns: readonly Column[]
  /** The one that stands out. */
  chosen: number
  onPick?: (index: number) => void
}

/** Bars side by side, each as high as its value beside the largest. */
export function Columns({ columns, chosen, onPick }: ColumnsProps) {
  const most = Math.max(1, ...columns.map(({ value }) => value))
  return (
    <View style={styles.row}>
      {columns.map(({ key, label, top, value, least = 0, told }, index) => {
        const isChosen = index === chosen
        const percent = Math.max(least, (value / most) * 100)
        const bar = (
          <>
            {top === undefined ? null : <Text style={type.tiny}>{top}</Text>}
            <View style={styles.room}>
              <View
                testID={`bar ${key}`}
                style={[styles.bar, isChosen && styles.chosen, { height: `${percent}%` }]}
              />
            </View>
            <Text numberOfLines={1} style={[type.tiny, isChosen && styles.name]}>
              {label}
            </Text>
          </>
        )
        return onPick ? (
          <Pressable
            key={key}
            role="button"
            repeats
            aria-label={told}
            aria-selected={isChosen}
            onPress={() => onPick(index)}
            style={styles.column}
          >
            {bar}
          </Pressable>
        ) : (
          <View key={key} accessible aria-label={told} role="img" style={styles.column}>
            {bar}
          </View>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: space.xs },
  column: { flex: 1, alignItems: 'center', gap: space.xs },
  room: { height: HEIGHT, alignSelf: 'stretch', justifyContent: 'flex-end' },
  bar: { borderRadius: 3, backgroundColor: colors.forestLight },
  chosen: { backgroundColor: colors.ink },
  name: { fontFamily: font.bold, color: colors.ink },
})
