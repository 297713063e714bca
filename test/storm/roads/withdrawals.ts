import { payoutsOf } from '@sandbox/payments/payouts'

import { GO_ON, type Road } from './road'

export const WITHDRAWALS: readonly Road[] = [
  {
    name: 'all that was earned, to M-Pesa',
    as: 'owner',
    begin: ({ person }) => {
      person.record.wallet_balance_cents = 500_000
      return '/withdraw'
    },
    overview: '/wallet',
    presses: [...GO_ON, /^Withdraw KES/, /^Withdraw everything$/, /^Withdraw to M-Pesa$/, /^Done$/],
    // The wallet tells it too.
    done: /^(Sending to M-Pesa…|Sent to M-Pesa|(Queued|Sending|Sent ✓) · .+)$/,
    had: (world, { id }) =>
      payoutsOf(world).filter(({ personId, status }) => personId === id && status !== 'failed')
        .length,
  },
]
