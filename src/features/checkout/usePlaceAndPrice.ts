import { useQuery, useQueryClient, type UseQueryResult } from '@tanstack/react-query'

import { isOpening } from '@/core/cache/isOpening'
import { refresh } from '@/core/cache/refresh'
import { listingQuery } from '@/entities/listing/queries'

/**
 * What a review shows of a place and its price. Both come from the server, since a link could put
 * any name above the button that pays: there is no price until the place is known as well.
 */
export function usePlaceAndPrice<Quote>(listingId: string, price: UseQueryResult<Quote>) {
  const client = useQueryClient()
  const query = useQuery(listingQuery(listingId))
  const { data: place, error } = query
  // Whose money it takes was asked with it, and failed too.
  const refetch = () => refresh(client, 'listing', listingId)
  return {
    place,
    quote: place && price.data,
    /** For `QuoteFailed`: whichever of the two is missing. */
    asked: price.data ? { data: place, error, refetch } : price,
    isLoading: price.isLoading || isOpening(query),
  }
}
