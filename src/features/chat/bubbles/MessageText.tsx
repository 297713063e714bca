import { StyleSheet, Text } from 'react-native'

import type { ChatMessage } from '@/core/api/records/chat'
import { withWholeAmounts } from '@/core/format/lines'
import { colors, font, radius, type } from '@/core/ui/theme'

const MENTION = /(@[a-zA-Z][a-zA-Z0-9_]{2,29})/

type MessageTextProps = { m: ChatMessage; mine: boolean; myHandle?: string | null }

/** What somebody wrote, with those whom it mentions. */
export const MessageText = ({ m, mine, myHandle }: MessageTextProps) => (
  <Text style={[type.body, mine && styles.mine]}>
    {m.content.split(MENTION).map((piece, index) => {
      // What the pattern has caught stands at every other place.
      const handle = index % 2 === 1 ? piece.slice(1).toLowerCase() : ''
      if (!m.mentions.includes(handle)) return withWholeAmounts(piece)
      const isMe = handle === myHandle && !mine
      return (
        <Text
          key={index}
          style={[styles.mention, mine && styles.mentionByMe, isMe && styles.mentionOfMe]}
        >
          {piece}
        </Text>
      )
    })}
  </Text>
)

const styles = StyleSheet.create({
  mine: { color: colors.white },
  mention: { fontFamily: font.semibold, color: colors.info },
  mentionByMe: { color: colors.lime },
  mentionOfMe: { backgroundColor: colors.infoSoft, borderRadius: radius.sm },
})
