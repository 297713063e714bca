import { formatKes } from '@/rules'

import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { StoredTeam } from '../teams/records'
import type { Person, World } from '../world'
import { entryOf, hasPaid, isFull } from './entries'
import { refundFees } from './fees'
import { showNews, tellCaptains, tellOrganiser } from './news'
import type { Entry, StoredLeague } from './records'

/* How teams get into a league, and out of it again. */

const FEE_IS_BACK = 'The entry fee is back in the wallet of whoever paid it.'
const CAN_ASK_AGAIN = 'You can ask again while registration is open.'

export const plays = ({ sport, format }: StoredLeague, team: StoredTeam) =>
  team.sport === sport && team.format === format

export const drop = (league: StoredLeague, entry: Entry) =>
  void (league.entries = league.entries.filter((one) => one !== entry))

function addEntry(
  league: StoredLeague,
  team: StoredTeam,
  how: Pick<Entry, 'status'> & Partial<Entry>,
) {
  const earlier = entryOf(league, team.id)
  if (earlier && earlier.status !== 'declined') refuse(409, 'ALREADY_REGISTERED')
  if (!plays(league, team)) refuse(409, 'FORMAT_MISMATCH')
  if (earlier) drop(league, earlier)
  league.entries.push({ id: newId(), teamId: team.id, message: null, payments: [], ...how })
}

function refuseLate(world: World, { status, registrationDeadline }: StoredLeague) {
  const isOver = status !== 'registration' || world.now() >= registrationDeadline
  if (isOver) refuse(409, 'REGISTRATION_CLOSED')
}

/** A place is taken from now on, and paid for later. */
function letIn(league: StoredLeague, entry: Entry, team: StoredTeam) {
  if (isFull(league)) refuse(409, 'LEAGUE_FULL')
  // Since they asked, they may have turned to something else.
  if (!plays(league, team)) refuse(409, 'FORMAT_MISMATCH')
  entry.status = 'approved'
}

// What teams do

export function askToEnter(
  sandbox: Sandbox,
  league: StoredLeague,
  team: StoredTeam,
  message: string | null,
) {
  refuseLate(sandbox.world, league)
  if (isFull(league)) refuse(409, 'LEAGUE_FULL')
  addEntry(league, team, { status: 'requested', message })
  tellOrganiser(sandbox, league, {
    title: `${team.name} ask to join ${league.name}`,
    body: message ?? 'Approve or decline them.',
  })
  showNews(sandbox, league)
}

/** Takes back a request, or gives up a place. */
export function withdraw(
  sandbox: Sandbox,
  league: StoredLeague,
  { team, by }: { team: StoredTeam; by: Person },
) {
  const entry = entryOf(league, team.id)
  if (!entry || !['requested', 'approved'].includes(entry.status)) {
    return refuse(409, 'NOT_REGISTERED')
  }
  if (league.status !== 'registration') refuse(409, 'LEAGUE_STARTED')
  const isPaid = hasPaid(league, entry)
  drop(league, entry)
  refundFees(sandbox, league, [entry])
  showNews(sandbox, league, entry)
  if (entry.status === 'requested') return
  const title = `${team.name} have left ${league.name}`
  tellOrganiser(sandbox, league, { title, body: 'Their place is free again.' })
  const body = isPaid ? FEE_IS_BACK : CAN_ASK_AGAIN
  tellCaptains(sandbox, league, [entry], { title, body, by })
}

export function answerInvite(
  sandbox: Sandbox,
  league: StoredLeague,
  team: StoredTeam,
  accepts: boolean,
) {
  const entry = entryOf(league, team.id)
  if (entry?.status !== 'invited') return refuse(404, 'INVITE_NOT_FOUND')
  if (accepts) {
    refuseLate(sandbox.world, league)
    letIn(league, entry, team)
  } else drop(league, entry)
  showNews(sandbox, league, entry)
  tellOrganiser(sandbox, league, {
    title: `${team.name} ${accepts ? 'are in' : 'won’t play'}`,
    body: `They have ${accepts ? 'accepted' : 'declined'} your invite to ${league.name}.`,
  })
}

// What the organiser does

export function invite(sandbox: Sandbox, league: StoredLeague, team: StoredTeam) {
  refuseLate(sandbox.world, league)
  addEntry(league, team, { status: 'invited' })
  tellCaptains(sandbox, league, league.entries.slice(-1), {
    title: `${team.name} are invited to ${league.name}`,
    body: 'Accept or decline.',
  })
  showNews(sandbox, league)
}

export function answerRequest(
  sandbox: Sandbox,
  league: StoredLeague,
  { entry, team, accepts }: { entry: Entry; team: StoredTeam; accepts: boolean },
) {
  if (accepts) letIn(league, entry, team)
  else entry.status = 'declined'
  const fee = league.entryFeeCents
  const next = fee
    ? `Pay the entry fee of ${formatKes(fee)} to confirm your place.`
    : 'See you there.'
  tellCaptains(sandbox, league, [entry], {
    title: accepts ? `${team.name} are in ${league.name}` : `${league.name}: not this time`,
    body: accepts ? next : CAN_ASK_AGAIN,
  })
  showNews(sandbox, league)
}

export function remove(sandbox: Sandbox, league: StoredLeague, entry: Entry, team: StoredTeam) {
  if (league.status !== 'registration') refuse(409, 'LEAGUE_STARTED')
  const isPaid = hasPaid(league, entry)
  drop(league, entry)
  refundFees(sandbox, league, [entry])
  tellCaptains(sandbox, league, [entry], {
    title: `${team.name} were taken out of ${league.name}`,
    body: isPaid ? FEE_IS_BACK : CAN_ASK_AGAIN,
  })
  showNews(sandbox, league, entry)
}
