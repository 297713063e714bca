import { StyleSheet, Text } from 'react-native'

import type { ChatConversation, ChatMember } from '@/core/api/records/chat'
import type { Typist } from '@/core/realtime/conversation'
import { useAuth } from '@/core/session/AuthProvider'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, type } from '@/core/ui/theme'

import { headerText, typingText } from './headerText'

type ChatHeaderProps = {
  thread: ChatConversation
  members: readonly ChatMember[]
  typists: readonly Typist[]
  /** Leads to what the conversation is about. */
  onPress?: () => void
}

/** What the conversation is about, and who types. */
export function ChatHeader({ thread, members, typists, onPress }: ChatHeaderProps) {
  const { me } = useAuth()
  const [title, about] = headerText({ thread, members, myId: me?.id })
  const typing = typingText(typists)
  return (
    <Pressable
      role={onPress ? 'button' : undefined}
      disabled={!onPress}
      onPress={onPress}
      style={styles.header}
    >
      <Text numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      {typing || about ? (
        <Text numberOfLines={1} style={[type.caption, typing ? styles.typing : null]}>
          {typing ?? about}
        </Text>
      ) : null}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  header: { maxWidth: 260 },
  title: { ...type.title, fontFamily: font.bold },
  typing: { color: colors.success },
})
