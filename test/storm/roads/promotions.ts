/*
 * Has an owner pay for a week at the top of the list, by M-Pesa or from earnings. One builder
 * makes both roads, which differ in the wallet's balance and the buttons to choose.
 */
import { listingId } from '@sandbox/listings/place'
import { promotionsOf } from '@sandbox/promotions/store'

import { GO_ON, type Road } from './road'

const PITCH = listingId('mpaka-five')

/** A week first among the sponsored. */
const topSpot = (name: string, walletCents: number, chooses: RegExp[] = []): Road => ({
  name: `a top spot paid ${name}`,
  as: 'owner',
  begin: ({ person }) => {
    person.record.wallet_balance_cents = walletCents
    return `/owner/promote/${PITCH}`
  },
  presses: [...GO_ON, ...chooses, /^Feature for 1 week$/],
  done: /^✓ Featured until/,
  again: { undo: { presses: [/^Stop( Featured)?$/, ...GO_ON], done: /^Feature for 1 week$/ } },
  // Only active ones count, so a spot that was stopped through `again` is gone from the number.
  had: (world) =>
    promotionsOf(world).filter(
      ({ kind, status, targetId }) =>
        kind === 'featured' && status === 'active' && targetId === PITCH,
    ).length,
})

export const PROMOTIONS: readonly Road[] = [
  topSpot('by M-Pesa', 0),
  topSpot('from earnings', 300_000, [/^ZUVO earnings/]),
]
