import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { ManagedListing } from '@/core/api/records/listing'
import { priceLabel } from '@/core/format'
import { useOnFocus } from '@/core/nav/useOnFocus'
import { BarPage } from '@/core/ui/BarPage'
import { LoadState } from '@/core/ui/LoadState'
import { Picture } from '@/core/ui/Picture'
import { radius, space, type } from '@/core/ui/theme'
import { CATEGORY_LABEL } from '@/rules'

import { listingStatus } from '../listingStatus'
import { manageQuery } from '../queries'
import { ManageChips } from './ManageChips'
import { ManageTabs, TABS, type TabKey } from './ManageTabs'

/** One place of a host: how it stands, its schedule, hours and details, and the way to the rest. */
export function ManageListing() {
  const { id, tab } = useLocalSearchParams<{ id: string; tab?: string }>()
  const [selected, setSelected] = useState<TabKey>(tab === 'hours' ? 'hours' : 'schedule')
  const query = useQuery(manageQuery(id))
  // Somebody else may run the same place.
  useOnFocus(() => void query.refetch({ cancelRefetch: false }))

  const { Tab } = TABS[selected]
  return (
    <BarPage>
      <LoadState query={query}>
        {(listing) => (
          <Tab
            key={selected}
            listing={listing}
            top={
              <>
                <Head listing={listing} />
                <ManageChips listing={listing} />
                {listing.status === 'paused' ? (
                  <Text style={type.caption}>
                    Hidden from Explore and search. Existing bookings still go ahead.
                  </Text>
                ) : null}
                <ManageTabs selected={selected} onSelect={setSelected} />
              </>
            }
          />
        )}
      </LoadState>
    </BarPage>
  )
}

function Head({ listing }: { listing: ManagedListing }) {
  const { title, category, status, images } = listing
  const { icon, label, color, tint } = listingStatus(status)
  return (
    <View style={styles.head}>
      <Picture path={images[0]?.cloudinaryVersions.thumb} style={styles.cover} />
      <View style={styles.words}>
        <Text role="heading" numberOfLines={2} style={type.h2}>
          {title}
        </Text>
        <Text style={type.bodyS}>
          {[CATEGORY_LABEL[category] ?? category, priceLabel(listing)].filter(Boolean).join(' · ')}
        </Text>
        <Text style={[styles.badge, { color, backgroundColor: tint }]}>{`${icon} ${label}`}</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: space.md },
  cover: { width: 64, height: 64, borderRadius: radius.md },
  words: { flex: 1, gap: space.xs },
  badge: {
    ...type.tag,
    alignSelf: 'flex-start',
    paddingHorizontal: space.sm,
    paddingVertical: space.xs / 2,
    borderRadius: radius.pill,
    overflow: 'hidden',
  },
})
