import { router } from 'expo-router'
import type { ReactNode } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { ChatKind, ChatListItem, FoundMessage } from '@/core/api/records/chat'
import { formatTime } from '@/core/format/dates'
import { Badge } from '@/core/ui/Badge'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, font, radius, space, type } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'

import { dayLabel } from '../dayLabel'
import { isGroup, kindOf } from '../kinds'
import { Highlight } from './Highlight'

/** Today’s by their time, older ones by their day. */
function When({ at, isNew }: { at: string; isNew?: boolean }) {
  const day = dayLabel(at, useToday())
  return (
    <Text style={[type.caption, isNew && styles.newTime]}>
      {day === 'Today' ? formatTime(at) : day}
    </Text>
  )
}

type FrameProps = {
  id: string
  kind: ChatKind
  title: string
  at?: string
  /** Has something new. */
  isNew?: boolean
  label: string
  children: ReactNode
}

/** One way into a conversation. */
const Frame = ({ id, kind, title, at, isNew, label, children }: FrameProps) => (
  <Pressable
    role="button"
    aria-label={label}
    onPress={() => router.push({ pathname: '/chat/[id]', params: { id } })}
    style={({ pressed }) => [styles.row, pressed && styles.pressed]}
  >
    <View style={styles.icon}>
      <Icon name={kindOf(kind).icon} color={colors.forest} />
    </View>
    <View style={styles.texts}>
      <View style={styles.line}>
        <Prose numberOfLines={2} style={[styles.title, isNew && styles.bold]}>
          {title}
        </Prose>
        {at ? <When at={at} isNew={isNew} /> : null}
      </View>
      {children}
    </View>
  </Pressable>
)

const previewOf = ({ type: kind, lastMessage }: ChatListItem) => {
  if (!lastMessage) return 'No messages yet'
  const { mine, senderName, content } = lastMessage
  if (mine) return `You: ${content}`
  return isGroup(kind) && senderName ? `${senderName}: ${content}` : content
}

/** A conversation with its last message, and how much of it is new. */
export function ConversationRow({ chat }: { chat: ChatListItem }) {
  const { id, type: kind, title = 'Chat', unread, lastMessage } = chat
  const { label } = kindOf(kind)
  const isNew = unread > 0
  return (
    <Frame
      id={id}
      kind={kind}
      title={title}
      isNew={isNew}
      at={lastMessage?.at}
      label={[title, label, isNew && `${unread} unread`].filter(Boolean).join(', ')}
    >
      <View style={styles.line}>
        <Text numberOfLines={1} style={[styles.preview, isNew && styles.newPreview]}>
          {previewOf(chat)}
        </Text>
        {isNew ? <Badge look={NEW}>{unread > 99 ? '99+' : String(unread)}</Badge> : null}
      </View>
      <Text style={type.caption}>{label}</Text>
    </Frame>
  )
}

type HitRowProps = { hit: FoundMessage; q: string }

/** A message that has the words somebody looks for. */
export function HitRow({ hit, q }: HitRowProps) {
  const { threadId, threadType, threadTitle, snippet, at, mine, senderName } = hit
  const by = mine ? 'You: ' : senderName ? `${senderName}: ` : ''
  return (
    <Frame
      id={threadId}
      kind={threadType}
      title={threadTitle ?? 'Chat'}
      at={at}
      label={`Message in ${threadTitle ?? 'chat'}: ${snippet}`}
    >
      <Highlight text={by + snippet} q={q} />
    </Frame>
  )
}

const NEW = { color: colors.white, tint: colors.forest }

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
  },
  pressed: { backgroundColor: colors.page },
  icon: {
    width: 44,
    height: 44,
    borderRadius: radius.pill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.forestTint,
  },
  texts: { flex: 1, gap: 2 },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  title: { ...type.title, flex: 1 },
  bold: { fontFamily: font.bold },
  newTime: { fontFamily: font.bold, color: colors.forest },
  preview: { ...type.bodyS, flex: 1 },
  newPreview: { color: colors.ink },
})
