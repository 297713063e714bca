import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Text } from 'react-native'

import { api, at } from '@/core/api/client'
import type { ListingManager } from '@/core/api/records/staff'
import { takeReply } from '@/core/cache/afterChange'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { BarContent, BarPage } from '@/core/ui/BarPage'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { LoadState } from '@/core/ui/LoadState'
import { type } from '@/core/ui/theme'
import { StaffRow } from '@/entities/person/StaffRow'

import { placesText } from '../PlacePicks'
import { myListingsQuery } from '../queries'
import { AddManager } from './AddManager'
import { canBeRun, managersQuery } from './queries'

/** The people who run a host's places from day to day. */
export function MyTeam() {
  const client = useQueryClient()
  const team = useQuery(managersQuery)
  const listings = useQuery(myListingsQuery)
  // Somebody may have accepted meanwhile.
  useReloadOnFocus(team)

  const remove = async (id: string, label: string) => {
    const sure = await isSure({
      title: `Remove ${label}?`,
      message: 'They stop managing your listings straight away.',
      yes: 'Remove',
    })
    if (!sure) return
    const path = at`/owner/team/${id}`
    const left = api<ListingManager[]>('PATCH', path, { remove: true })
    await takeReply(client, managersQuery.queryKey, left)
  }

  const places = listings.data?.filter(canBeRun)
  return (
    <BarPage>
      <BarContent>
        <Text style={type.bodyS}>
          Add managers to run your listings day to day: calendar and blocks, prices and details,
          photos, venue quotes and the check-in QR. Payouts, new listings and deleting stay with
          you. For scanning at the door, add gate attendants on each listing.
        </Text>
        <AddManager />
        <LoadState query={team} empty={null}>
          {(managers) => (
            <Card>
              {managers.map(({ id, name, email, phone, status, listingIds }) => {
                const label = name || email || phone || 'Manager'
                return (
                  <StaffRow
                    key={id}
                    name={label}
                    detail={status === 'invited' ? 'invited' : undefined}
                    caption={`Manager · ${placesText(listingIds, places, 'all your listings')}`}
                    action="Remove"
                    danger
                    onPress={() => remove(id, label)}
                  />
                )
              })}
            </Card>
          )}
        </LoadState>
      </BarContent>
    </BarPage>
  )
}
