/** The first elements of the query keys whose data is saved on the phone between two starts. */
export const KEPT_ROOTS: ReadonlySet<string> = new Set([
  'nearby',
  'listing',
  'bookings',
  'notifications',
  'teams',
  'team',
  'wall',
  'adventures',
  'adventure',
  'wishlists',
  'my-listings',
  'happening',
  'people-connections',
])
