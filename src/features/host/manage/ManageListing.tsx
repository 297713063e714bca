import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useRef, useState } from 'react'
import { StyleSheet, Text, View, type ScrollView } from 'react-native'

import { useGivenUp } from '@/core/forms/useKeptEdits'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { BarPage } from '@/core/ui/BarPage'
import { LoadState } from '@/core/ui/LoadState'
import { space, type } from '@/core/ui/theme'

import { manageQuery, myListingsQuery } from '../queries'
import { ListingHead } from './ListingHead'
import { ManageChips } from './ManageChips'
import { ManageTabs, TABS, type TabKey } from './ManageTabs'
import { ReviewChecklist } from './review/ReviewChecklist'

/** One place of a host: how it stands, its schedule, hours and details, and the way to the rest. */
export function ManageListing() {
  const { id, tab } = useLocalSearchParams<{ id: string; tab?: string }>()
  const [selected, setSelected] = useState<TabKey>(tab === 'hours' ? 'hours' : 'schedule')
  const { me } = useAuth()
  const client = useQueryClient()
  const query = useQuery(manageQuery(id))
  // Somebody else may run the same place.
  useReloadOnFocus(query)
  // Kept while somebody looks something up in another tab.
  useGivenUp(`details ${id}`)

  const page = useRef<ScrollView>(null)
  /** Each tab is drawn as a new page, which would begin far above what was asked for. */
  const isJustChosen = useRef(false)

  const { Tab } = TABS[selected]
  const mine = client.getQueryData(myListingsQuery.queryKey)
  /** What its card has just shown, until there is more. */
  const known = query.data ? undefined : mine?.find((place) => place.id === id)
  return (
    <BarPage>
      {known ? (
        <View style={styles.head}>
          <ListingHead listing={known} />
        </View>
      ) : null}
      <LoadState query={query}>
        {(listing) => (
          <Tab
            key={selected}
            listing={listing}
            page={page}
            top={
              <>
                <ListingHead listing={listing} />
                <ManageChips listing={listing} />
                <ReviewChecklist
                  listingId={id}
                  status={listing.status}
                  inDetails={selected === 'details'}
                  identity={me?.id === listing.ownerId ? me.kyc_status : undefined}
                />
                {listing.status === 'paused' ? (
                  <Text style={type.caption}>
                    Hidden from Explore and search. Existing bookings still go ahead.
                  </Text>
                ) : null}
                <View
                  onLayout={({ nativeEvent: { layout } }) => {
                    if (!isJustChosen.current) return
                    isJustChosen.current = false
                    page.current?.scrollTo({ y: layout.y - space.sm, animated: false })
                  }}
                >
                  <ManageTabs
                    selected={selected}
                    onSelect={(next) => {
                      isJustChosen.current = next !== selected
                      setSelected(next)
                    }}
                  />
                </View>
              </>
            }
          />
        )}
      </LoadState>
    </BarPage>
  )
}

const styles = StyleSheet.create({ head: { padding: space.lg } })
