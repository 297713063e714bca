import { payoutsOf } from '@sandbox/payments/payouts'

import { GO_ON, type Road } from './road'

const withdrawal = (
  name: string,
  { presses = [], types }: { presses?: RegExp[]; types?: Road['types'] },
): Road => ({
  name,
  as: 'owner',
  types,
  begin: ({ person }) => {
    person.record.wallet_balance_cents = 500_000
    // Which tells what has left already, to whoever doesn't know that any more.
    return '/wallet'
  },
  sellsAgain: true,
  presses: [...GO_ON, /^Withdraw KES/, ...presses, /^Withdraw to M-Pesa$/, /^Done$/],
  // The wallet tells it too.
  done: /^(Sending to M-Pesa…|Sent to M-Pesa|(Queued|Sending|Sent ✓) · .+)$/,
  had: (world, { id }) =>
    payoutsOf(world).filter(({ personId, status }) => personId === id && status !== 'failed')
      .length,
})

export const WITHDRAWALS: readonly Road[] = [
  withdrawal('all that was earned, to M-Pesa', { presses: [/^Withdraw everything$/] }),
  // Of which there is enough for a second time.
  withdrawal('some of what was earned, to M-Pesa', { types: { 'Amount (KES)': '1000' } }),
]
