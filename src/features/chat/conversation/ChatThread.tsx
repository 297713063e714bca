import { useQuery } from '@tanstack/react-query'
import { router, Stack, useLocalSearchParams } from 'expo-router'
import { useContext, useRef } from 'react'
import { StyleSheet, View } from 'react-native'

import type { ChatConversation, ChatKind } from '@/core/api/records/chat'
import { openInTabs } from '@/core/nav/openInTabs'
import { AboveTabBar } from '@/core/ui/bottomInset'
import { KeyboardView } from '@/core/ui/KeyboardView'
import { LoadState } from '@/core/ui/LoadState'
import { colors } from '@/core/ui/theme'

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
  const { data: members = [] } = useQuery(membersQuery(id))
  const openSubject = useSubject()
  const composer = useRef<ComposerRef>(null)
  return (
    <KeyboardView safeBottom style={styles.screen}>
      <LoadState query={query}>
        {(conversation) => (
          <>
            <Stack.Screen
              options={{
                headerTitle: () => (
                  <ChatHeader
                    {...{ members, typists }}
                    thread={conversation.thread}
                    onPress={openSubject(conversation.thread)}
                  />
                ),
              }}
            />
            <View style={styles.messages}>
              {conversation.messages.length > 0 ? (
                <MessageList
                  conversation={conversation}
                  onReply={(message) => composer.current?.answer(message)}
                />
              ) : (
                <SystemNote>{firstWords(conversation.thread.type)}</SystemNote>
              )}
            </View>
            <Composer ref={composer} conversation={conversation} members={members} />
          </>
        )}
      </LoadState>
    </KeyboardView>
  )
}

/** Where a press on the header leads. Above the tabs, a booking is what people have come from. */
function useSubject() {
  const isInTabs = useContext(AboveTabBar)
  return ({ teamId, bookingId }: ChatConversation) => {
    if (teamId) return () => openInTabs({ pathname: '/team/[id]', params: { id: teamId } })
    if (!bookingId || !isInTabs) return undefined
    return () => router.push({ pathname: '/booking/[id]', params: { id: bookingId } })
  }
}

const firstWords = (kind: ChatKind) =>
  isGroup(kind)
    ? 'No messages yet. Type @ to mention someone.'
    : kind === 'direct'
      ? 'Say hello 👋 This is a private chat between the two of you.'
      : 'Say hello 👋 Keep payments and contact details in ZUVO — that’s what keeps your booking protected.'

const styles = StyleSheet.create({
  screen: { backgroundColor: colors.white },
  messages: { flex: 1, justifyContent: 'center', backgroundColor: colors.page },
})
