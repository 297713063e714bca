import { payoutsOf } from '@sandbox/payments/payouts'

import { GO_ON, type Road } from './road'

const withdrawal = (
  name: string,
  { presses = [], ...more }: { presses?: RegExp[] } & Pick<Road, 'types' | 'sellsAgain'>,
): Road => ({
  name,
  as: 'owner',
  ...more,
  begin: ({ person }) => {
    person.record.wallet_balance_cents = 500_000
    return '/withdraw'
  },
  overview: '/wallet',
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
  withdrawal('some of what was earned, to M-Pesa', {
    types: { 'Amount (KES)': '1000' },
    sellsAgain: true,
  }),
]
