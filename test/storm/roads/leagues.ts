import { kes } from '@/rules'
import { allLeagues } from '@sandbox/leagues/leagues'
import { leagueIn } from '@sandbox/leagues/testLeague'
import { personId } from '@sandbox/people/seed'
import { teamId } from '@sandbox/teams/seed'
import type { World } from '@sandbox/world'

import type { Calm, Road } from './road'

/** In a league with a fee, where Mpaka Rovers have a place. */
async function openLeague({ sandbox }: Calm, isPaid = false) {
  const fee = { entry_fee_cents: kes(1500), prize_split: 'top3' }
  const { id, join, pay } = await leagueIn(sandbox, fee)
  await join('rovers', 'eagles')
  if (isPaid) await pay('rovers', 'eagles')
  return `/league/${id}`
}

/** How often their captain has had the fee back. */
const refunds = (world: World) =>
  world.walletMoves.filter(
    (move) => move.type === 'league_fee_refund' && move.personId === personId('captain'),
  ).length

/** What captains pay to play in a league, and what they get back. */
export const LEAGUES: readonly Road[] = [
  {
    name: 'an entry fee',
    as: 'captain',
    begin: openLeague,
    presses: [/^Pay KES [\d,]+ entry fee$/, /^Try again$/],
    done: /^IN ✓$|^Entry fee paid ✓/,
    had: (world) =>
      allLeagues(world)
        .flatMap(({ entries }) => entries)
        .filter((entry) => entry.teamId === teamId('rovers'))
        .flatMap(({ payments }) => payments).length,
  },
  {
    name: 'a place in a league given up',
    as: 'captain',
    begin: (calm) => openLeague(calm, true),
    presses: [/^Withdraw( from league)?$/, /^Try again$/],
    asksFirst: true,
    done: /^Ask to join with Mpaka Rovers$/,
    had: refunds,
  },
  {
    name: 'a league called off',
    as: 'owner',
    begin: (calm) => openLeague(calm, true),
    presses: [/^Cancel league$/, /^Try again$/],
    asksFirst: true,
    done: /^Cancelled$/,
    had: refunds,
  },
]
