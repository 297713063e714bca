import { StyleSheet, Text } from 'react-native'

import { colors, font, type } from '@/core/ui/theme'

type HighlightProps = { text: string; q: string }

/** A text with the words in bold that were looked for, where they first stand. */
export function Highlight({ text, q }: HighlightProps) {
  const start = q ? text.toLowerCase().indexOf(q.toLowerCase()) : -1
  const end = start + q.length
  return (
    <Text numberOfLines={2} style={type.bodyS}>
      {start < 0 ? (
        text
      ) : (
        <>
          {text.slice(0, start)}
          <Text style={styles.match}>{text.slice(start, end)}</Text>
          {text.slice(end)}
        </>
      )}
    </Text>
  )
}

const styles = StyleSheet.create({
  match: { fontFamily: font.bold, color: colors.ink },
})
