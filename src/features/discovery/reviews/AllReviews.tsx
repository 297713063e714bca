import { useInfiniteQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import { countOf } from '@/core/format'
import { useAuth } from '@/core/session/AuthProvider'
import { Divider } from '@/core/ui/Divider'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { KeyboardView } from '@/core/ui/KeyboardView'
import { List } from '@/core/ui/List'
import { LoadState } from '@/core/ui/LoadState'
import { space, type } from '@/core/ui/theme'
import { allReviewsQuery } from '@/entities/review/queries'
import { Stars } from '@/entities/review/Stars'

import { ReviewItem } from './ReviewItem'

type Params = { listingId: string; title?: string; ownerId?: string }

export function AllReviews() {
  const { listingId, title, ownerId } = useLocalSearchParams<Params>()
  const { me, status } = useAuth()
  const query = useInfiniteQuery(allReviewsQuery(listingId))
  const { data, error, refetch, fetchNextPage, hasNextPage, isFetching, isFetchingNextPage } = query

  const isOwner = me !== null && me.id === ownerId
  const summary = data?.pages[0]?.summary

  return (
    <KeyboardView>
      <List
        data={data?.pages.flatMap((page) => page.reviews) ?? []}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <ReviewItem
            key={item.id}
            r={item}
            listingId={listingId}
            canReply={isOwner}
            signedIn={status === 'signed_in'}
          />
        )}
        ItemSeparatorComponent={Line}
        contentContainerStyle={styles.content}
        onRefresh={refetch}
        onEndReached={() => {
          if (hasNextPage && !isFetching) void fetchNextPage()
        }}
        loadingMore={isFetchingNextPage}
        ListHeaderComponent={
          <View style={styles.header}>
            {title ? (
              <Text numberOfLines={2} style={type.h2}>
                {title}
              </Text>
            ) : null}
            {summary && summary.count > 0 ? (
              <View style={styles.summary}>
                <Text style={type.amount}>{summary.average.toFixed(1)}</Text>
                <Stars value={summary.average} />
                <Text style={type.bodyS}>{countOf(summary.count, 'review')}</Text>
              </View>
            ) : null}
            {isOwner ? (
              <Text style={type.caption}>
                Reply publicly to thank renters or explain — keep it friendly; contact details are
                blocked.
              </Text>
            ) : null}
            {error && data ? <ErrorText>{errorMessage(error)}</ErrorText> : null}
          </View>
        }
        ListEmptyComponent={
          <LoadState
            query={query}
            isEmpty={() => true}
            empty={
              <Empty
                title="No reviews yet"
                body="Reviews appear after renters finish their bookings."
              />
            }
          />
        }
      />
    </KeyboardView>
  )
}

const Line = () => <Divider />

const styles = StyleSheet.create({
  content: { paddingHorizontal: space.lg, paddingBottom: space.xxl },
  header: { gap: space.sm, paddingTop: space.sm, paddingBottom: space.xl },
  summary: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
})
