import type { QueryClient } from '@tanstack/react-query'

import { api, ApiError, at } from '@/core/api/client'
import type { Listing } from '@/core/api/records/listing'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { isSure } from '@/core/ui/dialog'

import { manageQuery } from './queries'

const STANDS_OTHERWISE = ['LISTING_NOT_LIVE', 'LISTING_NOT_PAUSED']

/** Takes a live place out of sight, once its host is sure, or brings a paused one back. */
export async function pauseOrResume(
  client: QueryClient,
  { id, status }: Pick<Listing, 'id' | 'status'>,
) {
  const pausing = status === 'active'
  if (pausing) {
    const sure = await isSure({
      title: 'Pause this listing?',
      message: 'It disappears from Explore and search. Bookings you already have still go ahead.',
      yes: 'Pause',
      harmless: true,
    })
    if (!sure) return
  }
  const path = at`/listings/${id}/${pausing ? 'pause' : 'resume'}`
  await api('POST', path).catch(async (failure: unknown) => {
    // Perhaps it is as wished already, and only the answer to an earlier press got lost.
    const isRefused = failure instanceof ApiError && STANDS_OTHERWISE.includes(failure.code)
    if (!isRefused) throw failure
    const { status: now } = await readAgain(client, manageQuery(id))
    if (now !== (pausing ? 'paused' : 'active')) throw failure
  })
  await refresh(client, 'listing', id)
}
