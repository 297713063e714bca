import type { QueryClient } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { Listing } from '@/core/api/records/listing'
import { refresh } from '@/core/cache/refresh'
import { ask } from '@/core/ui/dialog'

/** Takes a live place out of sight, once its host is sure, or brings a paused one back. */
export async function pauseOrResume(
  client: QueryClient,
  { id, status }: Pick<Listing, 'id' | 'status'>,
) {
  const pausing = status === 'active'
  if (pausing) {
    const answer = await ask({
      title: 'Pause this listing?',
      message: 'It disappears from Explore and search. Bookings you already have still go ahead.',
      buttons: [
        { key: 'cancel', label: 'Cancel', style: 'cancel' },
        { key: 'pause', label: 'Pause' },
      ],
    })
    if (answer !== 'pause') return
  }
  await api('POST', `/listings/${encodeURIComponent(id)}/${pausing ? 'pause' : 'resume'}`)
  await refresh(client, 'listing', id)
}
