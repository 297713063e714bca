import { StyleSheet, Text, View } from 'react-native'

import type { ChatMessage } from '@/core/api/records/chat'
import { Pressable } from '@/core/ui/Pressable'
import { colors, space, type } from '@/core/ui/theme'

import { QuoteBox } from './Quote'

type ReplyBarProps = { r: ChatMessage; onClose: () => void }

/** Says above the field which message is being answered. */
export const ReplyBar = ({ r, onClose }: ReplyBarProps) => (
  <View style={styles.bar}>
    <View style={styles.quote}>
      <QuoteBox
        senderId={r.senderId}
        title={`Replying to ${r.senderName ?? 'ZUVO'}${r.senderHandle ? ` @${r.senderHandle}` : ''}`}
        text={r.content}
        lines={1}
      />
    </View>
    <Pressable role="button" aria-label="Cancel reply" hitSlop={12} onPress={onClose}>
      <Text style={styles.cross}>✕</Text>
    </Pressable>
  </View>
)

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingTop: space.sm,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.white,
  },
  quote: { flex: 1 },
  cross: { ...type.title, color: colors.muted, padding: space.xs },
})
