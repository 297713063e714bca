import { StyleSheet, Text, View } from 'react-native'

import type { ChatMessage } from '@/core/api/records/chat'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { senderColor } from '@/entities/person/senderColor'

type QuoteBoxProps = {
  /** Whose words they are: they keep their colour. */
  senderId?: string
  title: string
  text: string
  lines: number
  /** Stands within one's own bubble. */
  mine?: boolean
}

/** Somebody's words, repeated beside a line in their colour. */
export function QuoteBox({ senderId, title, text, lines, mine = false }: QuoteBoxProps) {
  const color = senderColor(senderId)
  return (
    <View style={[styles.quote, mine && styles.inMine, { borderLeftColor: color }]}>
      <Text numberOfLines={1} style={[styles.name, { color: mine ? colors.lime : color }]}>
        {title}
      </Text>
      <Text numberOfLines={lines} style={[type.caption, mine && styles.text]}>
        {text}
      </Text>
    </View>
  )
}

type QuoteProps = { r: NonNullable<ChatMessage['replyTo']>; mine: boolean }

/** What a message answers, within its bubble. */
export const Quote = ({ r, mine }: QuoteProps) => (
  <View style={styles.answered}>
    <QuoteBox
      senderId={r.senderId}
      title={`${r.senderName ?? 'ZUVO'}${r.senderHandle ? `  @${r.senderHandle}` : ''}`}
      text={r.snippet}
      lines={2}
      mine={mine}
    />
  </View>
)

const styles = StyleSheet.create({
  answered: { marginBottom: space.xs },
  quote: {
    borderLeftWidth: 3,
    borderRadius: radius.sm,
    paddingHorizontal: space.sm,
    paddingVertical: space.xs,
    backgroundColor: colors.page,
  },
  inMine: { backgroundColor: colors.forestMid },
  name: { ...type.caption, fontFamily: font.bold },
  text: { color: colors.softWhite },
})
