import { useQuery, useQueryClient } from '@tanstack/react-query'
import { StyleSheet, View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import type { Notice } from '@/core/api/records/notice'
import { whenText } from '@/core/format/dates'
import { openNotice } from '@/core/nav/openInTabs'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { notificationsQuery, readAll, readNotice } from '@/core/realtime/inbox'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { Prose } from '@/core/ui/Prose'
import { QueryList } from '@/core/ui/QueryList'
import { TextLink } from '@/core/ui/TextLink'
import { colors, font, space, type } from '@/core/ui/theme'

/** All that somebody was told, also by pushes that they missed. */
export function Inbox() {
  const client = useQueryClient()
  const inbox = useQuery(notificationsQuery)
  const { run } = useAction()
  useReloadOnFocus(inbox)

  const { items = [], unread } = inbox.data ?? {}

  return (
    <View style={styles.screen}>
      <QueryList
        query={inbox}
        data={items}
        keyExtractor={({ id }) => id}
        renderItem={renderItem}
        contentContainerStyle={styles.content}
        ListHeaderComponent={
          unread ? (
            <View style={styles.all}>
              <TextLink title="Mark all as read" onPress={() => void run(() => readAll(client))} />
            </View>
          ) : null
        }
        empty={
          <Empty
            title="All caught up"
            body="Booking updates, messages, quotes and match results show up here."
          />
        }
      />
    </View>
  )
}

const renderItem = ({ item }: { item: Notice }) => <NoticeCard notice={item} />

/** Messages can be long, and are read where they lead. What leads nowhere is read here. */
const MOST_LINES = 4

function NoticeCard({ notice: { id, title, body, createdAt, read, data } }: { notice: Notice }) {
  const client = useQueryClient()
  const open = () => {
    // Nobody waits for it, and what stays unread can be pressed again.
    if (!read) readNotice(client, id).catch(() => {})
    if (data.route) openNotice(data.route)
  }
  return (
    <Card onPress={open} style={styles.card}>
      <View aria-label={read ? undefined : 'Unread'} style={[styles.dot, read && styles.seen]} />
      <View style={styles.words}>
        <Prose style={[styles.title, read && styles.readTitle]}>{title}</Prose>
        {body ? (
          <Prose numberOfLines={data.route ? MOST_LINES : undefined} style={type.bodyS}>
            {body}
          </Prose>
        ) : null}
        <Prose style={type.caption}>{whenText(createdAt)}</Prose>
      </View>
    </Card>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.page },
  content: { padding: space.lg },
  all: { alignItems: 'flex-end', marginBottom: space.md },
  card: { flexDirection: 'row', gap: space.md, marginBottom: space.md },
  dot: { width: 8, height: 8, borderRadius: 4, marginTop: 7, backgroundColor: colors.forest },
  seen: { backgroundColor: 'transparent' },
  words: { flex: 1, gap: 2 },
  title: { ...type.body, fontFamily: font.bold },
  readTitle: { fontFamily: font.medium },
})
