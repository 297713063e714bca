import { StyleSheet, Text, View } from 'react-native'

import type { SupportMessage } from '@/core/api/records/support'
import { whenText } from '@/core/format/dates'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'
import { bubble } from '@/entities/chat/bubble'

export function Message({ message: { role, mine, body, at } }: { message: SupportMessage }) {
  if (role === 'system') return <Prose style={styles.note}>{body}</Prose>
  return (
    <View style={bubble(mine)}>
      {mine ? null : <Text style={styles.author}>ZUVO support</Text>}
      <Prose
        selectable
        aria-label={mine ? `You: ${body}` : undefined}
        style={[type.body, mine && styles.mine]}
      >
        {body}
      </Prose>
      <Prose style={[styles.time, mine && styles.myTime]}>{whenText(at)}</Prose>
    </View>
  )
}

const styles = StyleSheet.create({
  note: { ...type.caption, marginTop: space.md, textAlign: 'center' },
  author: { ...type.caption, fontFamily: font.bold, color: colors.forest },
  mine: { color: colors.white },
  time: { ...type.tiny, alignSelf: 'flex-end', marginTop: 2 },
  myTime: { color: colors.softWhite },
})
