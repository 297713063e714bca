import { queryOptions } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import type { Wishlist, WishlistWithItems } from '@/core/api/records/wishlist'
import type { SavedKind } from '@/entities/listing/useSaved'

export const listsQuery = queryOptions({
  queryKey: ['wishlists', 'lists'],
  queryFn: () => api<Wishlist[]>('GET', '/wishlists'),
})

export const listPath = (id: string) => at`/wishlists/${id}`

export const savedListQuery = (id: string) =>
  queryOptions({
    queryKey: ['wishlists', 'list', id],
    queryFn: () => api<WishlistWithItems>('GET', listPath(id)),
  })

/** All lists, each with whether it has this thing. */
export const listsForQuery = (kind: SavedKind, id: string) =>
  queryOptions({
    queryKey: ['wishlists', 'pick', kind, id],
    queryFn: () => api<Wishlist[]>('GET', at`/wishlists?kind=${kind}&id=${id}`),
  })
