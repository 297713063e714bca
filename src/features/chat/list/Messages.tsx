import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { ChatListItem, FoundMessage } from '@/core/api/records/chat'
import { countOf } from '@/core/format/figures'
import { useQueryInFront } from '@/core/nav/useQueryInFront'
import { Caption } from '@/core/ui/Caption'
import { Empty } from '@/core/ui/Empty'
import { List } from '@/core/ui/List'
import { Loading } from '@/core/ui/Loading'
import { LoadFailed, LoadState } from '@/core/ui/LoadState'
import { QueryList } from '@/core/ui/QueryList'
import { SearchField } from '@/core/ui/SearchField'
import { colors, space, type } from '@/core/ui/theme'
import { useRested } from '@/core/ui/useRested'
import { useSayChanges } from '@/core/ui/useSay'

import { labelOf } from '../kinds'
import { conversationsQuery, searchQuery } from '../queries'
import { ConversationRow, HitRow } from './ChatRow'

const RELOAD_MS = 20_000
const REST_MS = 250

/** All conversations, the latest first, and a search through what was said in them. */
export function Messages() {
  const [typed, setTyped] = useState('')
  const text = typed.trim()
  const chats = useQueryInFront({ ...conversationsQuery, refetchInterval: RELOAD_MS })
  return (
    <View style={styles.page}>
      <View style={styles.field}>
        <SearchField
          autoCapitalize="none"
          aria-label="Search conversations and messages"
          placeholder="Search messages"
          value={typed}
          onChangeText={setTyped}
        />
      </View>
      {text ? (
        <LoadState query={chats}>
          {(all) => (
            <Found text={text} chats={all.filter((chat) => isCalled(chat, text.toLowerCase()))} />
          )}
        </LoadState>
      ) : (
        <QueryList
          query={chats}
          data={chats.data?.map((chat): Row => ({ chat }))}
          keyExtractor={keyOf}
          renderItem={renderRow}
          empty={
            <Empty
              title="No messages yet"
              body="Conversations about your bookings, enquiries and teams appear here."
            />
          }
        />
      )}
    </View>
  )
}

const isCalled = ({ title = '', type: kind }: ChatListItem, text: string) =>
  [title, labelOf(kind)].some((name) => name.toLowerCase().includes(text))

/** The conversations that are called so, and below them the messages with these words. */
function Found({ text, chats }: { text: string; chats: readonly ChatListItem[] }) {
  const q = useRested(text, REST_MS)
  const { data, error, isFetching, isEnabled, refetch } = useQuery(searchQuery(q))
  const hits = isEnabled && data ? data : []
  const isAnswered = isEnabled && !isFetching && !error
  const count = chats.length + hits.length
  const isNothing = isAnswered && count === 0
  useSayChanges(isAnswered && q === text ? countOf(count, 'result') : undefined)
  return (
    <List
      data={[
        ...(chats.length > 0 ? [{ title: 'Conversations' }] : []),
        ...chats.map((chat) => ({ chat })),
        ...(isEnabled && !isNothing ? [{ title: 'Messages' }] : []),
        ...hits.map((hit) => ({ hit, q })),
      ]}
      keyExtractor={keyOf}
      getItemType={typeOf}
      renderItem={renderRow}
      ListFooterComponent={
        isNothing ? (
          <Text style={styles.nothing}>{`Nothing found for “${text}”.`}</Text>
        ) : isFetching && !data ? (
          <Loading />
        ) : isEnabled && error ? (
          <LoadFailed error={error} onRetry={refetch} />
        ) : null
      }
    />
  )
}

type Row = { title: string } | { chat: ChatListItem } | { hit: FoundMessage; q: string }

const typeOf = (row: Row) => ('title' in row ? 'title' : 'chat' in row ? 'chat' : 'hit')
const keyOf = (row: Row) => ('title' in row ? row.title : 'chat' in row ? row.chat.id : row.hit.id)

function renderRow({ item }: { item: Row }) {
  if ('chat' in item) return <ConversationRow chat={item.chat} />
  if ('hit' in item) return <HitRow {...item} />
  return (
    <View style={styles.caption}>
      <Caption>{item.title.toUpperCase()}</Caption>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  field: { paddingHorizontal: space.lg, paddingVertical: space.sm },
  caption: { paddingHorizontal: space.lg, paddingTop: space.lg, paddingBottom: space.xs },
  nothing: { ...type.bodyS, textAlign: 'center', padding: space.xxxl },
})
