import { useQueryClient } from '@tanstack/react-query'
import { router, type Href } from 'expo-router'
import { ScrollView, StyleSheet } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { errorMessage } from '@/core/api/errorMessage'
import type { ManagedListing } from '@/core/api/records/listing'
import { useAuth } from '@/core/session/AuthProvider'
import { Chip } from '@/core/ui/Chip'
import { tell } from '@/core/ui/dialog'
import { space } from '@/core/ui/theme'
import { groupOf, offersAllowedFor, verifiedBusinessRule } from '@/rules'

import { pauseOrResume } from '../pauseOrResume'

type Link = { label: string; to: Href }

/** The screen that only this kind of place has. */
function ownScreen({ id, category }: ManagedListing): Link | null {
  const params = { id }
  switch (groupOf(category)) {
    case 'stays':
      return { label: '🏡 Stay settings', to: { pathname: '/owner/stay/[id]', params } }
    case 'services':
      return { label: '✂️ Services & menu', to: { pathname: '/owner/services/[id]', params } }
    case 'aircraft':
      return { label: '📄 Operator papers', to: { pathname: '/owner/aircraft/[id]', params } }
    default:
      return null
  }
}

/** Where else a place is looked after. Whoever runs it for somebody has no way to that one's money. */
function linksOf(listing: ManagedListing, isOwner: boolean): Link[] {
  const { id, title, category, status, verifiedBusiness } = listing
  const params = { id }
  const group = groupOf(category)
  const isLive = status === 'active'
  const asked = group === 'venue' ? '💬 Enquiries' : group === 'aircraft' && '💬 Charter requests'
  const own = ownScreen(listing)
  const links: (Link | false | null)[] = [
    asked && {
      label: asked,
      to: { pathname: '/enquiries', params: { role: 'owner', listing: id, title } },
    },
    own,
    !own &&
      isOwner && { label: '👷 Attendants', to: { pathname: '/owner/attendants/[id]', params } },
    isOwner &&
      offersAllowedFor(category) && {
        label: '🏷️ Offers',
        to: { pathname: '/owner/offers/[id]', params },
      },
    verifiedBusinessRule(category).kind === 'docs' && {
      label: verifiedBusiness?.verified
        ? '✓ Verified business'
        : '🛡️ Get verified (families & companies)',
      to: { pathname: '/owner/wellness/[id]', params },
    },
    { label: '📷 Photos', to: { pathname: '/owner/photos/[id]', params } },
    { label: '📅 Calendar sync', to: { pathname: '/owner/calendars/[id]', params } },
    isOwner &&
      (isLive || status === 'paused') && {
        label: '📊 Insights',
        to: { pathname: '/owner/insights/[id]', params },
      },
    isOwner && isLive && { label: '🚀 Promote', to: { pathname: '/owner/promote/[id]', params } },
    isLive && { label: '🔳 Check-in QR', to: { pathname: '/owner/qr/[id]', params } },
    isLive && { label: '👁 View as renter', to: { pathname: '/listing/[id]', params } },
  ]
  return links.filter((link) => !!link)
}

/** Everything else that can be done with a place, in a row. */
export function ManageChips({ listing }: { listing: ManagedListing }) {
  const client = useQueryClient()
  const { me } = useAuth()
  const { run, busy } = useAction()
  const { status, ownerId } = listing

  const toggle = () =>
    run(() =>
      pauseOrResume(client, listing).catch((error: unknown) =>
        tell('Couldn’t update', errorMessage(error)),
      ),
    )

  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={styles.chips}
    >
      {status === 'active' || status === 'paused' ? (
        <Chip
          label={status === 'active' ? '❚❚ Pause' : '▶ Resume'}
          disabled={busy}
          onPress={() => void toggle()}
        />
      ) : null}
      {linksOf(listing, me?.id === ownerId).map(({ label, to }) => (
        <Chip key={label} label={label} onPress={() => router.push(to)} />
      ))}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  // Out to the edges of the page, so that people see that there is more.
  row: { flexGrow: 0, marginHorizontal: -space.lg },
  chips: { gap: space.sm, paddingHorizontal: space.lg, paddingVertical: space.xs },
})
