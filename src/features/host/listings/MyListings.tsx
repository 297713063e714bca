import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import type { OwnListing } from '@/core/api/records/listing'
import { useOnFocus } from '@/core/nav/useOnFocus'
import { BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { List } from '@/core/ui/List'
import { LoadState } from '@/core/ui/LoadState'
import { colors, space, type } from '@/core/ui/theme'
import { GROUP_RULES, groupOf } from '@/rules'

import { ListingHead } from '../ListingHead'
import { myListingsQuery } from '../queries'

const add = () => router.push('/owner/new')

/** All that somebody rents out, and what each place still needs before people can book it. */
export function MyListings() {
  const listings = useQuery(myListingsQuery)
  useOnFocus(() => void listings.refetch({ cancelRefetch: false }))
  const nothing = (
    <Empty
      title="Start earning"
      body="List a pitch, a car, a parking bay, a workspace or a venue. Most listings are reviewed within a day."
      action={<Button title="+ Add your first listing" onPress={add} />}
    />
  )
  return (
    <View style={styles.page}>
      <LoadState query={listings} empty={nothing}>
        {(all) => (
          <>
            <List
              data={all}
              keyExtractor={({ id }) => id}
              renderItem={renderListing}
              onRefresh={listings.refetch}
              contentContainerStyle={styles.list}
              ListHeaderComponent={
                listings.error ? <ErrorText>{errorMessage(listings.error)}</ErrorText> : null
              }
            />
            <BottomBar>
              <Button title="+ Add" accessibilityLabel="Add listing" onPress={add} />
            </BottomBar>
          </>
        )}
      </LoadState>
    </View>
  )
}

const renderListing = ({ item }: { item: OwnListing }) => <ListingCard listing={item} />

function ListingCard({ listing }: { listing: OwnListing }) {
  const { id, category, status, _count } = listing
  const { minPhotos } = GROUP_RULES[groupOf(category)]
  const missing = minPhotos - (_count?.images ?? 0)
  const params = { id }
  return (
    <View style={styles.card}>
      <Card onPress={() => router.push({ pathname: '/owner/manage/[id]', params })}>
        <ListingHead listing={listing}>
          {status === 'rejected' ? <Text style={styles.fix}>{whatToFix(listing)}</Text> : null}
          {status === 'pending_review' ? (
            <Text style={styles.todo}>Waiting for ZUVO review — usually within a day</Text>
          ) : null}
          {missing > 0 ? (
            <Text style={styles.todo}>
              {`Add ${missing} more ${missing === 1 ? 'photo' : 'photos'} (${minPhotos} needed)`}
            </Text>
          ) : null}
        </ListingHead>
      </Card>
      {missing > 0 ? (
        <Button
          title="📷 Add photos"
          accessibilityLabel={`Add photos: ${listing.title}`}
          variant="secondary"
          onPress={() => router.push({ pathname: '/owner/photos/[id]', params })}
        />
      ) : null}
    </View>
  )
}

function whatToFix({ reviewReasons = [], reviewNotes }: OwnListing): string {
  const [first, ...others] = reviewReasons
  if (!first) return reviewNotes || 'Open the listing to see what ZUVO asked you to change.'
  const more = others.length > 0 ? ` and ${others.length} more` : ''
  return `${first.title}${more} — open the listing to see exactly what to change.`
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  list: { padding: space.lg },
  card: { gap: space.sm, marginBottom: space.lg },
  todo: { ...type.note, color: colors.amber },
  fix: { ...type.note, color: colors.error },
})
