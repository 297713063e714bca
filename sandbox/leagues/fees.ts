import { formatKes } from '@/rules'

import type { Bill } from '../payments/bill'
import { leftIn } from '../payments/records'
import { refund } from '../payments/refund'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { teamWith } from '../teams/teams'
import type { Person } from '../world'
import { hasPaid } from './entries'
import { showNews, tellOrganiser } from './news'
import type { Entry, StoredLeague } from './records'

const stillDue = (league: StoredLeague, entry: Entry) =>
  league.status === 'registration' &&
  league.entries.includes(entry) &&
  entry.status === 'approved' &&
  !hasPaid(league, entry)

/** What a team owes for its place, paid by one of its captains. */
export function feeBill(
  sandbox: Sandbox,
  league: StoredLeague,
  { entry, payer }: { entry: Entry; payer: Person },
): Bill {
  const team = teamWith(sandbox.world, entry.teamId)?.name ?? 'your team'
  const tell = () => showNews(sandbox, league)
  return {
    id: entry.id,
    purpose: 'entry fee',
    buyerId: payer.id,
    text: `Entry fee of ${team}, ${league.name}`,
    ref: league.name,
    payments: entry.payments,
    dueCents: () => league.entryFeeCents - leftIn(entry.payments),
    refuseUnpayable: () => {
      if (league.status !== 'registration') refuse(409, 'LEAGUE_STARTED')
      if (!stillDue(league, entry)) refuse(409, 'ALREADY_PAID')
    },
    // After the start, or once somebody else has paid, the money goes to the payer’s wallet.
    isOpen: () => stillDue(league, entry),
    tell,
    settle: () => {
      const body = `The entry fee for ${league.name}: ${formatKes(league.entryFeeCents)}.`
      tellOrganiser(sandbox, league, { title: `${team} have paid`, body })
      tell()
    },
  }
}

/** Gives fees back to whoever has paid them. */
export function refundFees(
  sandbox: Sandbox,
  league: StoredLeague,
  entries: readonly Entry[],
): void {
  for (const { payments } of entries) {
    refund(sandbox, payments, {
      cents: leftIn(payments),
      type: 'league_fee_refund',
      notes: league.name,
    })
  }
}
