import { useQuery } from '@tanstack/react-query'
import { Stack, useLocalSearchParams } from 'expo-router'
import { useContext, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import type { ChatConversation, ChatKind, ChatMember, ChatMessages } from '@/core/api/records/chat'
import { openInTabs } from '@/core/nav/openInTabs'
import type { Typist } from '@/core/realtime/conversation'
import { AboveTabBar } from '@/core/ui/bottomInset'
import { LoadState } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'
import { colors } from '@/core/ui/theme'
import { openBooking } from '@/entities/booking/openBooking'

import { SystemNote } from '../bubbles/Notes'
import { isGroup } from '../kinds'
import { membersQuery } from '../queries'
import { ChatHeader } from './ChatHeader'
import { Composer, type ComposerRef } from './Composer'
import { MessageList } from './MessageList'
import { useConversation } from './useConversation'

/** One conversation. What was typed for another one stays there. */
export function ChatThread() {
  const { id } = useLocalSearchParams<{ id: string }>()
  return <Conversation key={id} id={id} />
}

function Conversation({ id }: { id: string }) {
  const { query, typists } = useConversation(id)
  return (
    <Screen scroll={false} padded={false} edges={['bottom']}>
      <LoadState query={query}>
        {(found) => <Opened conversation={found} typists={typists} />}
      </LoadState>
    </Screen>
  )
}

type OpenedProps = { conversation: ChatMessages; typists: readonly Typist[] }

function Opened({ conversation, typists }: OpenedProps) {
  const { thread, messages } = conversation
  const { data: members = NOBODY } = useQuery(membersQuery(thread.id))
  const openSubject = useSubject(thread)
  const composer = useRef<ComposerRef>(null)
  return (
    <>
      <Stack.Screen
        options={{
          headerTitle: () => (
            <ChatHeader thread={thread} members={members} typists={typists} onPress={openSubject} />
          ),
        }}
      />
      <View style={styles.messages}>
        {messages.length > 0 ? (
          <MessageList
            conversation={conversation}
            onReply={(message) => composer.current?.answer(message)}
          />
        ) : (
          <SystemNote>{firstWords(thread.type)}</SystemNote>
        )}
      </View>
      <Composer ref={composer} conversation={conversation} members={members} />
    </>
  )
}

const NOBODY: readonly ChatMember[] = []

/** Where a press on the header leads. Above the tabs, a booking is what people have come from. */
function useSubject({ teamId, bookingId }: ChatConversation) {
  const isInTabs = useContext(AboveTabBar)
  if (teamId) return () => openInTabs({ pathname: '/team/[id]', params: { id: teamId } })
  if (!bookingId || !isInTabs) return undefined
  return () => openBooking(bookingId)
}

const firstWords = (kind: ChatKind) =>
  isGroup(kind)
    ? 'No messages yet. Type @ to mention someone.'
    : kind === 'direct'
      ? 'Say hello 👋 This is a private chat between the two of you.'
      : 'Say hello 👋 Keep payments and contact details in ZUVO — that’s what keeps your booking protected.'

const styles = StyleSheet.create({
  messages: { flex: 1, justifyContent: 'center', backgroundColor: colors.page },
})
