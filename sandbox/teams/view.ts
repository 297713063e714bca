import type { BookingForTeam, MyTeams, Team, TeamMember } from '@/core/api/records/team'
import {
  acceptsJoinRequests,
  BAND_LABEL,
  bandForScore,
  canManageSquad,
  COMMUNITY_MAX_MEMBERS,
  DAY_MS,
  type ScoreBand,
  TEAM_MAX_MEMBERS,
} from '@/rules'

import { activitiesOf } from '../activities/store'
import { isPaidFor } from '../bookings/outcome'
import type { StoredBooking } from '../bookings/records'
import { iso, isoOrNull } from '../http'
import { injuriesNow, recordOf, statsFor } from '../matches/figures'
import { withPhone } from '../people/people'
import type { Person, World } from '../world'
import { viewLocks } from './locks'
import type { StoredMember, StoredTeam } from './records'
import { seesSquad } from './rights'
import {
  activeMembers,
  allTeams,
  captainOf,
  inviteEndOf,
  inviteFor,
  memberIn,
  nameOf,
  openInvites,
  requestOf,
} from './teams'

/** An activity’s community is a team, too, and a large one. */
export function placesIn(world: World, { id }: StoredTeam): number {
  const isCommunity = [...activitiesOf(world).activities.values()].some(
    ({ teamId }) => teamId === id,
  )
  return isCommunity ? COMMUNITY_MAX_MEMBERS : TEAM_MAX_MEMBERS
}

/** Open invitations take a place, too. */
export const seatsIn = (world: World, team: StoredTeam) =>
  activeMembers(team).length + openInvites(world, team).length

const bandOf = (score: number) => bandForScore(Math.round(score))

/** That of its members’ average score. */
export function teamBandOf(world: World, team: StoredTeam): ScoreBand | null {
  const scores = activeMembers(team).flatMap(
    ({ personId }) => world.people.get(personId ?? '')?.record.zuvo_score ?? [],
  )
  return scores.length === 0
    ? null
    : bandOf(scores.reduce((sum, score) => sum + score, 0) / scores.length)
}

/** Tells of members. Nobody learns from an invitation by phone who owns the number. */
export function viewMember(world: World, team: StoredTeam) {
  const statsOf = statsFor(world, team.id)
  const hurt = injuriesNow(world)
  return (member: StoredMember): TeamMember => {
    const { id, role, status, jerseyNumber, position, personId, phone } = member
    const record = world.people.get(personId ?? '')?.record
    const owner = personId === null && phone ? withPhone(world, phone) : undefined
    return {
      id,
      role,
      status,
      jerseyNumber,
      position,
      name: nameOf(world, member),
      handle: record?.handle ?? undefined,
      avatar: record?.avatar_url ?? null,
      isUser: record !== undefined || (owner !== undefined && !owner.record.teen),
      injuredUntil: isoOrNull(status === 'active' ? (hurt.get(id) ?? null) : null),
      inviteExpiresAt: status === 'invited' ? isoOrNull(inviteEndOf(member)) : null,
      stats: statsOf(id),
    }
  }
}

function myRequestIn(world: World, team: StoredTeam, viewer: Person): Team['myRequest'] {
  const invitation = inviteFor(world, team, viewer)
  if (invitation) return { status: 'invited', memberId: invitation.id, requestedAt: null }
  const request = requestOf(world, team, viewer)
  return request
    ? { status: 'requested', memberId: request.id, requestedAt: iso(request.at) }
    : null
}

const requestsTo = (world: World, team: StoredTeam): Team['requests'] =>
  [...team.requests.keys()].flatMap((personId) => {
    const person = world.people.get(personId)
    const request = person && requestOf(world, team, person)
    if (!request) return []
    const { full_name, zuvo_score } = person.record
    return [
      {
        id: request.id,
        name: full_name ?? '',
        band: zuvo_score == null ? null : BAND_LABEL[bandOf(zuvo_score)],
        note: request.note,
        requestedAt: iso(request.at),
      },
    ]
  })

/** As one person sees it. */
export function viewTeam(world: World, team: StoredTeam, viewer: Person): Team {
  const { id, name, handle, sport, format, homeArea, visibility } = team
  const me = memberIn(team, viewer)
  const teamBand = teamBandOf(world, team)
  const shown = [
    ...(seesSquad(viewer, team) ? activeMembers(team) : []),
    ...(me ? openInvites(world, team) : []),
  ]
  return {
    id,
    name,
    handle,
    sport,
    format,
    homeArea,
    visibility,
    myRole: me?.role ?? null,
    myMemberId: me?.id ?? null,
    myRequest: me ? null : myRequestIn(world, team, viewer),
    acceptsRequests: acceptsJoinRequests(visibility) && !viewer.record.teen,
    seatsUsed: seatsIn(world, team),
    maxMembers: placesIn(world, team),
    record: recordOf(world, id),
    teamBand: teamBand && BAND_LABEL[teamBand],
    ...(canManageSquad(me?.role) && { editLocks: viewLocks(world, team) }),
    members: shown.map(viewMember(world, team)),
    requests: canManageSquad(me?.role) ? requestsTo(world, team) : [],
  }
}

/** Those that somebody is in, is asked into, or has asked to join. */
export function myTeams(world: World, person: Person): MyTeams {
  const teams = allTeams(world)
  return {
    teams: teams.flatMap((team) => {
      const me = memberIn(team, person)
      const { id, name, visibility, sport } = team
      const memberCount = activeMembers(team).length
      return me ? [{ id, name, visibility, sport, memberCount, myRole: me.role }] : []
    }),
    invites: teams.flatMap((team) => {
      const invitation = inviteFor(world, team, person)
      if (!invitation) return []
      const { id: memberId, role, invitedBy } = invitation
      const by = world.people.get(invitedBy ?? captainOf(team)?.personId ?? '')
      const invitedByName = by?.record.full_name ?? undefined
      return [{ memberId, team: { name: team.name }, invitedBy: invitedByName, role }]
    }),
    requests: teams.flatMap((team) => {
      const request = requestOf(world, team, person)
      const { id, name } = team
      return request ? [{ memberId: request.id, team: { id, name } }] : []
    }),
  }
}

/** A match can still be entered for a pitch of that long ago. */
const SHOWN_AFTER_MS = 7 * DAY_MS

/** What is booked and paid for a team: the next first, then what has been. */
export function bookingsForTeam(world: World, { id: ofTeam }: StoredTeam): BookingForTeam[] {
  const now = world.now()
  const startOf = ({ startDatetime }: StoredBooking) => Date.parse(startDatetime)
  const isOver = ({ endDatetime }: StoredBooking) => Date.parse(endDatetime) <= now
  const booked = [...world.bookings.values()]
    .filter((booking) => booking.teamId === ofTeam && isPaidFor(booking))
    .sort((one, other) => startOf(one) - startOf(other))
  const past = booked.filter((one) => isOver(one) && startOf(one) > now - SHOWN_AFTER_MS)
  return [...booked.filter((one) => !isOver(one)), ...past.reverse()].map(
    ({ id, status, listing, listingId, startDatetime, endDatetime, bookingRef }) => ({
      id,
      status,
      startDatetime,
      endDatetime,
      bookingRef,
      listing: listing && {
        title: listing.title,
        addressText: world.listings.get(listingId)?.addressText,
      },
    }),
  )
}
