import { queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { Listing, ListingImage, ListingSummary } from '@/core/api/records/listing'

/** The photos of a pitch near the middle of Nairobi. */
async function samplePhotos(): Promise<ListingImage[]> {
  const nearby = '/listings/nearby?category=sports&lat=-1.2864&lng=36.8172&radius_km=30'
  const [pitch] = await api<ListingSummary[]>('GET', nearby)
  return pitch ? (await api<Listing>('GET', at`/listings/${pitch.id}`)).images : []
}

export const samplePhotosQuery = queryOptions({
  queryKey: ['kit', 'photos'],
  queryFn: samplePhotos,
})
