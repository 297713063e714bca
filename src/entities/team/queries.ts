import { queryOptions } from '@tanstack/react-query'

import { api, at, needReply } from '@/core/api/client'
import type { Challenge } from '@/core/api/records/challenge'
import type { MatchSummary } from '@/core/api/records/match'
import type { BookingForTeam, MyTeam, MyTeams, Poll, Team } from '@/core/api/records/team'
import { canManageSquad } from '@/rules'

export const myTeamsQuery = queryOptions({
  queryKey: ['teams'],
  queryFn: () => needReply(api<MyTeams>('GET', '/teams')),
})

/** Those of the person's own teams that an activity can be for: others may see them, and ask to join. */
export const communitiesIn = ({ teams }: { teams: MyTeam[] }) =>
  teams.filter(({ myRole, visibility }) => canManageSquad(myRole) && visibility !== 'private')

export const teamQuery = (id: string) =>
  queryOptions({
    queryKey: ['team', id],
    queryFn: () => needReply(api<Team>('GET', at`/teams/${id}`)),
  })

/* For its members. */

export const teamPollsQuery = (id: string) =>
  queryOptions({
    queryKey: ['team', id, 'polls'],
    queryFn: () => needReply(api<Poll[]>('GET', at`/teams/${id}/polls`)),
  })

export const teamBookingsQuery = (id: string) =>
  queryOptions({
    queryKey: ['team', id, 'bookings'],
    queryFn: () => needReply(api<BookingForTeam[]>('GET', at`/teams/${id}/bookings`)),
  })

export const teamMatchesQuery = (id: string) =>
  queryOptions({
    queryKey: ['team', id, 'matches'],
    queryFn: () => needReply(api<MatchSummary[]>('GET', at`/teams/${id}/matches`)),
  })

export const challengeQuery = (id: string) =>
  queryOptions({
    queryKey: ['challenge', id],
    queryFn: () => needReply(api<Challenge>('GET', at`/challenges/${id}`)),
  })
