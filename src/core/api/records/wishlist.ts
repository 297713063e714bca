import type { ListingCategory } from '@/rules'

/** A named list of what somebody saved. */
export type Wishlist = {
  id: string
  name: string
  count: number
  cover?: string | null
  /** Only where the lists for one thing were asked for: whether it is in this one. */
  has?: boolean
}

/** What stands in a list. Prices as the person pays them. */
export type SavedItem = {
  kind: 'listing' | 'adventure'
  id: string
  title: string
  subtitle: string
  photo?: string | null
  rating?: number | null
  /** False once it can't be booked or joined any more. */
  available: boolean
  /** Of an activity; 0 is free. */
  priceCents?: number | null
  nextAt?: string | null
  pricePerHour?: number | null
  pricePerDay?: number | null
  category?: ListingCategory | null
}

/** GET /wishlists/{id} */
export type WishlistWithItems = Pick<Wishlist, 'id' | 'name'> & { items: SavedItem[] }
