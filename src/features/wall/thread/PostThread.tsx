import type { FlashListRef } from '@shopify/flash-list'
import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useRef } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { Post } from '@/core/api/records/post'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { List } from '@/core/ui/List'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { colors, space, type } from '@/core/ui/theme'
import { PostCard } from '@/entities/post/PostCard'
import { postRows } from '@/entities/post/postRows'
import { postQuery } from '@/entities/post/queries'
import { QuoteEmbed } from '@/entities/post/QuoteEmbed'

import { ReplyBox } from './ReplyBox'

/** One post in full, between what it answers itself and what people answer to it. */
export function PostThread() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const query = useQuery(postQuery(id))
  const list = useRef<FlashListRef<Post>>(null)
  const whenInFront = useWhenInFront()
  const isWriting = useRef(false)
  /** Whoever has begun to answer in the meantime goes on with that. */
  const leave = () => {
    if (!isWriting.current) whenInFront(() => safeBack('/teams'))
  }
  return (
    <LoadState query={query}>
      {({ post, replies, answered }) => (
        <View style={styles.page}>
          <List
            {...postRows}
            ref={list}
            data={replies}
            onRefresh={() => query.refetch()}
            ListHeaderComponent={
              <>
                <View style={styles.failed}>
                  <RefreshFailed query={query} />
                </View>
                {answered ? (
                  <View style={styles.answered}>
                    <QuoteEmbed what="Answered post" q={answered} />
                  </View>
                ) : null}
                <PostCard large post={post} onChanged={leave} />
                <Text style={styles.count}>{countText(replies.length)}</Text>
              </>
            }
          />
          <ReplyBox
            key={id}
            post={post}
            onWrite={(text) => (isWriting.current = text !== '')}
            onSent={() => list.current?.scrollToEnd()}
          />
        </View>
      )}
    </LoadState>
  )
}

const countText = (count: number) =>
  count === 0 ? 'No replies yet' : `${count} ${count === 1 ? 'reply' : 'replies'}`

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.white },
  failed: { paddingHorizontal: space.lg },
  answered: { paddingTop: space.sm, paddingHorizontal: space.lg },
  count: { ...type.caption, paddingHorizontal: space.lg, paddingVertical: space.sm },
})
