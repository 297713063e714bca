import { StyleSheet } from 'react-native'

import type { ChatMessage, ChatMessages } from '@/core/api/records/chat'
import { copyText } from '@/core/device/clipboard'
import { haptics } from '@/core/device/haptics'
import { useAuth } from '@/core/session/AuthProvider'
import { ask } from '@/core/ui/dialog'
import { List } from '@/core/ui/List'
import { space } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'

import { Bubble } from '../bubbles/Bubble'
import { chatRows, type ChatRow } from '../bubbles/chatRows'
import { DaySeparator, SystemNote } from '../bubbles/Notes'
import { SwipeToReply } from '../bubbles/SwipeToReply'
import { isGroup } from '../kinds'
import { useStayAtTheEnd } from './useStayAtTheEnd'

const PREVIEW = 80

type MessageListProps = {
  conversation: ChatMessages
  onReply: (message: ChatMessage) => void
}

/** The messages of a conversation, from its end. Who reads further up stays where they are. */
export function MessageList({ conversation: { thread, messages }, onReply }: MessageListProps) {
  const { me } = useAuth()
  const group = isGroup(thread.type)
  const today = useToday()

  const offer = async (m: ChatMessage) => {
    haptics.light()
    const letters = [...m.content]
    const answer = await ask({
      title: m.senderName ?? 'Message',
      message: letters.length > PREVIEW ? `${letters.slice(0, PREVIEW).join('')}…` : m.content,
      buttons: [
        { key: 'reply', label: 'Reply' },
        { key: 'copy', label: 'Copy' },
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
      ],
    })
    if (answer === 'reply') onReply(m)
    if (answer === 'copy') await copyText(m.content).catch(() => {})
  }

  const renderRow = ({ item }: { item: ChatRow }) => {
    if (item.kind === 'day') return <DaySeparator label={item.label} />
    const { m, showSender, tight } = item
    if (m.type === 'system') return <SystemNote>{m.content}</SystemNote>
    return (
      <SwipeToReply onReply={() => onReply(m)}>
        <Bubble
          m={m}
          group={group}
          showSender={showSender}
          tight={tight}
          mine={m.senderId === me?.id}
          myHandle={me?.handle}
          onLongPress={() => void offer(m)}
        />
      </SwipeToReply>
    )
  }

  const { list, ...atTheEnd } = useStayAtTheEnd(messages, me?.id)
  return (
    <List
      {...atTheEnd}
      ref={list}
      data={chatRows(messages, group, today)}
      keyExtractor={keyOf}
      getItemType={typeOf}
      renderItem={renderRow}
      contentContainerStyle={styles.content}
    />
  )
}

const keyOf = ({ key }: ChatRow) => key
/** Rows of one make take each other’s place as they run past. */
const typeOf = (row: ChatRow) => {
  if (row.kind === 'day' || row.m.type === 'system') return 'note'
  return [row.showSender && 'named', row.m.replyTo && 'answer'].join()
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: space.md, paddingBottom: space.md },
})
