import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { Text } from 'react-native'

import { useOnFocus } from '@/core/nav/useOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { BarPage } from '@/core/ui/BarPage'
import { LoadState } from '@/core/ui/LoadState'
import { type } from '@/core/ui/theme'

import { manageQuery } from '../queries'
import { ListingHead } from './ListingHead'
import { ManageChips } from './ManageChips'
import { ManageTabs, TABS, type TabKey } from './ManageTabs'
import { ReviewChecklist } from './review/ReviewChecklist'

/** One place of a host: how it stands, its schedule, hours and details, and the way to the rest. */
export function ManageListing() {
  const { id, tab } = useLocalSearchParams<{ id: string; tab?: string }>()
  const [selected, setSelected] = useState<TabKey>(tab === 'hours' ? 'hours' : 'schedule')
  const { me } = useAuth()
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
                <ManageTabs selected={selected} onSelect={setSelected} />
              </>
            }
          />
        )}
      </LoadState>
    </BarPage>
  )
}
