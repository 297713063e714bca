import { StyleSheet, Text, View } from 'react-native'

import type { ChatMessage } from '@/core/api/records/chat'
import { formatTime } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, font, space, type } from '@/core/ui/theme'
import { bubble } from '@/entities/chat/bubble'
import { senderColor } from '@/entities/person/senderColor'

import { MessageText } from './MessageText'
import { Quote } from './Quote'
import { saidBy } from './saidBy'

const LONG_PRESS_MS = 250

const SENDER_ROLE_LABEL: Readonly<Record<string, string>> = {
  captain: 'Captain',
  vice_captain: 'Vice',
}

type BubbleProps = {
  m: ChatMessage
  mine: boolean
  /** Several people write here. */
  group: boolean
  showSender: boolean
  tight: boolean
  myHandle?: string | null
  onLongPress: () => void
}

/** One message of somebody. */
export function Bubble({ m, mine, group, showSender, tight, myHandle, onLongPress }: BubbleProps) {
  const { replyTo, leakageFlagged, createdAt } = m
  const time = `${leakageFlagged ? '⚠️ ' : ''}${formatTime(createdAt)}`
  const answered = replyTo && `in reply to ${replyTo.senderName ?? 'ZUVO'}: ${replyTo.snippet}`
  return (
    <Pressable
      aria-label={joined(saidBy(m, mine), answered, time)}
      accessibilityHint="Long-press to reply or copy"
      delayLongPress={LONG_PRESS_MS}
      onLongPress={onLongPress}
      longPressLabel="Reply or copy"
      style={[bubble(mine), styles.held, tight && styles.tight]}
    >
      {!mine && showSender ? <Sender m={m} group={group} /> : null}
      {replyTo ? <Quote r={replyTo} mine={mine} /> : null}
      <MessageText m={m} mine={mine} myHandle={myHandle} />
      <Prose style={[styles.time, mine && styles.myTime]}>{time}</Prose>
    </Pressable>
  )
}

function Sender({ m, group }: { m: ChatMessage; group: boolean }) {
  const { senderId, senderName = 'Player', senderHandle, senderRole } = m
  const color = senderColor(senderId)
  return (
    <View style={styles.sender}>
      <Text numberOfLines={1} style={[styles.name, { color }]}>
        {senderName}
      </Text>
      {senderHandle ? (
        <Text numberOfLines={1} style={type.caption}>{`@${senderHandle}`}</Text>
      ) : null}
      {group && senderRole ? (
        <Text style={[styles.role, { color, borderColor: color }]}>
          {SENDER_ROLE_LABEL[senderRole] ?? senderRole}
        </Text>
      ) : null}
    </View>
  )
}

const styles = StyleSheet.create({
  // In a browser, a finger that rests would mark words instead.
  held: { userSelect: 'none' },
  tight: { marginTop: 2 },
  // Large letters take a second line rather than half a name.
  sender: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 6,
    marginBottom: 2,
  },
  name: { ...type.caption, fontFamily: font.bold },
  role: { ...type.micro, borderWidth: 1, borderRadius: space.xs, paddingHorizontal: space.xs },
  time: { ...type.tiny, alignSelf: 'flex-end', marginTop: 2 },
  myTime: { color: colors.softWhite },
})
