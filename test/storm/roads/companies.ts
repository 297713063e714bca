import { companyId } from '@sandbox/companies/seed'

import { GO_ON, type Road } from './road'

const FREIGHT = companyId('freight')

/** Finance brings KES 10,000 into a wallet that has KES 60,000. */
const topUp = (name: string, chooses: RegExp[], button: RegExp): Road => ({
  name: `a company’s wallet topped up ${name}`,
  as: 'approver',
  begin: () => `/company/${FREIGHT}`,
  presses: [...GO_ON, button, ...chooses],
  done: /^KES 70,000$/,
  sellsAgain: true,
  had: ({ companies }) =>
    (companies.get(FREIGHT)?.transactions ?? []).filter(
      ({ type, amountCents }) => type === 'topup' && amountCents === 1_000_000,
    ).length,
})

export const COMPANIES: readonly Road[] = [
  topUp('by M-Pesa', [], /^Top up KES 10,000$/),
  topUp('by card', [/^💳 Card$/], /^Pay KES [\d,]+ by card$/),
]
