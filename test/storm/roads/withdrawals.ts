import { payoutsOf } from '@sandbox/payments/payouts'

import { GO_ON, type Road } from './road'

const withdrawal = (
  name: string,
  { presses = [], ...more }: Pick<Road, 'types' | 'again'> & { presses?: RegExp[] },
): Road => ({
  name,
  as: 'owner',
  ...more,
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
  withdrawal('some of what was earned, to M-Pesa', {
    types: { 'Amount (KES)': '1000' },
    again: {
      news: /^(Sending|Sent) to M-Pesa…?$/,
      counts: (texts) => texts.filter((text) => /^(Queued|Sending|Sent ✓) · /.test(text)).length,
    },
  }),
]
