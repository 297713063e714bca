import type { PlayerStats, Team, TeamMember } from '@/core/api/records/team'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { POSITIONS } from '@/entities/team/sports'

/** Open invitations take a place, too. */
export const isFull = ({ seatsUsed, maxMembers }: Team) => seatsUsed >= maxMembers

const RANK: Partial<Record<TeamMember['role'], number>> = { captain: 0, vice_captain: 1 }
const rankOf = ({ role }: TeamMember) => RANK[role] ?? 2
const numberOf = ({ jerseyNumber }: TeamMember) => jerseyNumber ?? Infinity

/** Whoever leads comes first, then the shirts by number, then the rest by name. */
export const activeSquad = (members: readonly TeamMember[]) =>
  members
    .filter(({ status }) => status === 'active')
    .sort(
      (one, other) =>
        rankOf(one) - rankOf(other) ||
        // Nobody has a number: Infinity less itself is no order at all.
        (numberOf(one) === numberOf(other) ? 0 : numberOf(one) - numberOf(other)) ||
        one.name.localeCompare(other.name),
    )

type Group = { title?: string; players: TeamMember[] }

const titleOf = (position: string) =>
  position.length <= 2 || position.endsWith('s') ? position : `${position}s`

/** By where they play, in the order of the sport; in one group while nobody has said. */
export function groupsOf(squad: TeamMember[], sport: string): Group[] {
  const own = squad.flatMap(({ position }) => position || [])
  if (own.length === 0) return squad.length > 0 ? [{ players: squad }] : []
  const positions = [...new Set([...(POSITIONS[sport] ?? []), ...own])]
  return [
    ...positions.map((position) => ({
      title: titleOf(position),
      players: squad.filter((player) => player.position === position),
    })),
    { title: 'Position not set', players: squad.filter(({ position }) => !position) },
  ].filter(({ players }) => players.length > 0)
}

/** Who has most of something; among equals, whoever comes first. Nobody with nothing. */
export function leaderIn(players: readonly TeamMember[], stat: keyof PlayerStats) {
  const most = Math.max(0, ...players.map(({ stats }) => stats[stat]))
  const leader = most > 0 ? players.find(({ stats }) => stats[stat] === most) : undefined
  return leader && { name: leader.name, value: most }
}

const TITLES = { goals: 'Top scorer', assists: 'Most assists', mvps: 'Most MVPs' } as const

/** Who has done most, for what anybody has done at all. */
export const leadersOf = (squad: readonly TeamMember[]) =>
  (Object.keys(TITLES) as (keyof typeof TITLES)[]).flatMap((stat) => {
    const leader = leaderIn(squad, stat)
    return leader ? [{ title: TITLES[stat], ...leader }] : []
  })

/** "3 apps · 2 G · 1 MVP" */
export const statsText = ({ stats: { apps, goals, assists, mvps } }: TeamMember) =>
  apps === 0
    ? 'No matches yet'
    : joined(
        countOf(apps, 'app'),
        goals && `${goals} G`,
        assists && `${assists} A`,
        mvps && `${mvps} MVP`,
      )
