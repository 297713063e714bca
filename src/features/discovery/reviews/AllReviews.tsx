import { useInfiniteQuery, useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { renewPages } from '@/core/cache/renewPages'
import { countOf } from '@/core/format/figures'
import { useAuth } from '@/core/session/AuthProvider'
import { Divider } from '@/core/ui/Divider'
import { Empty } from '@/core/ui/Empty'
import { PagedList } from '@/core/ui/PagedList'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { allReviewsQuery } from '@/entities/review/queries'
import { Stars } from '@/entities/review/Stars'

import { ReviewItem } from './ReviewItem'

type Params = { listingId: string; title?: string; ownerId?: string }

export function AllReviews() {
  const { listingId, title, ownerId } = useLocalSearchParams<Params>()
  const { me, status } = useAuth()
  const client = useQueryClient()
  const query = useInfiniteQuery(allReviewsQuery(listingId))

  const isOwner = me !== null && me.id === ownerId
  const summary = query.data?.pages[0]?.summary

  return (
    <PagedList
      pages={[query]}
      onRefresh={() => renewPages(client, allReviewsQuery(listingId))}
      data={query.data?.pages.flatMap((page) => page.reviews)}
      empty={
        <Empty title="No reviews yet" body="Reviews appear after renters finish their bookings." />
      }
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
              <Prose style={type.bodyS}>{countOf(summary.count, 'review')}</Prose>
            </View>
          ) : null}
          {isOwner ? (
            <Text style={type.caption}>
              Reply publicly to thank renters or explain — keep it friendly; contact details are
              blocked.
            </Text>
          ) : null}
        </View>
      }
    />
  )
}

const Line = () => <Divider />

const styles = StyleSheet.create({
  content: { paddingHorizontal: space.lg, paddingBottom: space.xxl },
  header: { gap: space.sm, paddingTop: space.sm, paddingBottom: space.xl },
  summary: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
})
