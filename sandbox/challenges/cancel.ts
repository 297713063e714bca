import type { StoredBooking } from '../bookings/records'
import { releaseUnpaid } from '../bookings/release'
import { callOff } from '../matches/day'
import { sideOfTeam } from '../matches/figures'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { canLead, teamWith } from '../teams/teams'
import type { World } from '../world'
import { matchOf, pitchFor, sidesOf, statusOf, teamOf } from './challenges'
import type { Move } from './moves'
import { tell } from './news'
import { isHeldFor } from './pitch'

/** While a pitch can be cancelled, whoever has booked it does that first: it returns their money. */
const canReturn = (world: World, { status, startDatetime }: StoredBooking) =>
  status === 'confirmed' && world.now() < Date.parse(startDatetime)

/** Before a time is agreed, whoever has asked can take it back; afterwards both can. */
export function cancel(sandbox: Sandbox, { challenge, by }: Move) {
  const { world } = sandbox
  const status = statusOf(world, challenge)
  const teamId = teamOf(world, challenge, by)
  if (!teamId || !canLead(world, by, teamId)) return refuse(403, 'NOT_TEAM_MANAGER')
  const match = matchOf(world, challenge)
  if (!['open', 'pending', 'accepted', 'booked'].includes(status) || match?.startedAt) {
    return refuse(409, 'CHALLENGE_CLOSED')
  }
  if (!match && !canLead(world, by, challenge.challenger.id)) refuse(403, 'CHALLENGER_ONLY')
  const pitch = pitchFor(world, challenge)
  if (pitch?.teamId === teamId && canReturn(world, pitch)) refuse(409, 'CANCEL_PITCH_FIRST')

  if (match) callOff(sandbox, match, sideOfTeam(match, teamId), by)
  for (const booking of world.bookings.values()) {
    if (isHeldFor(booking, challenge)) releaseUnpaid(sandbox, booking, 'payment_failed')
  }
  challenge.ending = { status: 'cancelled', byTeamId: teamId, reason: null }
  challenge.history.push({ at: world.now(), byTeamId: teamId, action: 'cancelled' })
  const asked = [...sidesOf(challenge).map(({ id }) => id), ...challenge.interests.keys()]
  tell(sandbox, challenge, {
    // Of a match, all who would have played it have been told.
    to: match ? [] : asked.filter((id) => id !== teamId),
    by,
    title: 'Challenge cancelled',
    body: `${teamWith(world, teamId)?.name} have called it off.`,
  })
}
