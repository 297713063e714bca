import type { Booking } from '@/core/api/records/booking'
import type { CurrentUser } from '@/core/api/records/user'

/**
 * Whether somebody who sees a booking is on one of its sides. ZUVO's staff look at disputed ones;
 * whoever manages the place is on its owner's side.
 */
export const isPartyTo = (
  me: Pick<CurrentUser, 'id' | 'is_admin'> | null,
  { renterId, ownerId }: Pick<Booking, 'renterId' | 'ownerId'>,
) => me?.is_admin !== true || me.id === renterId || me.id === ownerId
