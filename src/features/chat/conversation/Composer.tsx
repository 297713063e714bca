import { useImperativeHandle, useRef, useState, type Ref } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { ChatMember, ChatMessage, ChatMessages } from '@/core/api/records/chat'
import { isRefusal } from '@/core/api/refusal'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { sayTyping } from '@/core/realtime/conversation'
import { useAuth } from '@/core/session/AuthProvider'
import { ErrorText } from '@/core/ui/ErrorText'
import { Live } from '@/core/ui/Live'
import { MessageField } from '@/core/ui/MessageField'
import { colors, space, type } from '@/core/ui/theme'
import { useToastsAbove } from '@/core/ui/toast'
import { useWriting, without } from '@/core/ui/useWriting'
import { SendRow } from '@/entities/chat/SendRow'
import { MentionList } from '@/entities/person/MentionList'

import { ReplyBar } from '../bubbles/ReplyBar'
import { isGroup } from '../kinds'
import { mentionable } from './mentionable'
import { useWriteTo, type SentHere } from './useWriteTo'

/** The others hear that somebody types at most this often. */
const TYPING_SEND_EVERY_MS = 2500
const MESSAGE_MAX = 2000

type Draft = { text: string; sent?: SentHere }
const NOTHING_TYPED: Draft = { text: '' }

export type ComposerRef = { answer: (message: ChatMessage) => void }

type ComposerProps = {
  ref?: Ref<ComposerRef>
  conversation: ChatMessages
  members: readonly ChatMember[]
}

/** Where people write, with what they answer and whom they can mention. */
export function Composer({ ref, conversation, members }: ComposerProps) {
  const { id, type: kind } = conversation.thread
  const { me } = useAuth()
  const [{ text, sent }, change] = useKeptForm(`message ${id}`, NOTHING_TYPED)
  const [answered, setAnswered] = useState<ChatMessage>()
  const saidTypingAt = useRef(-Infinity)

  const { send, busy, failure, isWarned } = useWriteTo(conversation, {
    sent,
    onSend: (next) => change({ sent: next }),
    onArrived: (own) => {
      change((now) => ({ text: without(own.text, now.text) }))
      // The next message may answer another one by now.
      setAnswered((now) => (now?.id === own.answers ? undefined : now))
    },
  })
  const write = (typed: string) => {
    change({ text: typed })
    const now = performance.now()
    if (!typed.trim() || now - saidTypingAt.current <= TYPING_SEND_EVERY_MS) return
    saidTypingAt.current = now
    sayTyping(id)
  }
  const writing = useWriting(text, write)
  useImperativeHandle(ref, () => ({
    answer: (message) => {
      setAnswered(message)
      writing.focus()
    },
  }))

  const [height, setHeight] = useState(0)
  useToastsAbove(height)

  return (
    <View onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <SendNotice failure={failure} isWarned={isWarned} />
      <MentionList writing={writing} among={mentionable(members, me?.id)} />
      {answered ? <ReplyBar r={answered} onClose={() => setAnswered(undefined)} /> : null}
      <SendRow busy={busy} disabled={text.trim() === ''} onSend={() => void send(text, answered)}>
        <MessageField
          {...writing.input}
          maxLength={MESSAGE_MAX}
          placeholder={isGroup(kind) ? 'Message the group' : 'Message'}
        />
      </SendRow>
    </View>
  )
}

const WARNING =
  'Heads up: arrangements made outside ZUVO aren’t protected — no escrow, insurance or dispute help.'

/** What became of the last message, where that needs words. */
function SendNotice({ failure, isWarned }: { failure: unknown; isWarned: boolean }) {
  if (isRefusal(failure, 'MESSAGE_BLOCKED')) {
    return (
      <Live>
        <Text style={[styles.notice, styles.blocked]}>{errorMessage(failure)}</Text>
      </Live>
    )
  }
  if (failure) {
    return (
      <View style={styles.failed}>
        <ErrorText>{errorMessage(failure)}</ErrorText>
      </View>
    )
  }
  return isWarned ? (
    <Live>
      <Text style={[styles.notice, styles.warned]}>{WARNING}</Text>
    </Live>
  ) : null
}

const styles = StyleSheet.create({
  notice: { ...type.label, paddingHorizontal: space.lg, paddingVertical: space.md },
  blocked: { color: colors.error, backgroundColor: colors.errorTint },
  warned: { color: colors.amberInk, backgroundColor: colors.amberSoft },
  failed: { paddingHorizontal: space.lg, paddingTop: space.sm },
})
