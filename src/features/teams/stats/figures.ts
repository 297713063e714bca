import type { PlayerStats, TeamMember } from '@/core/api/records/team'

import { leaderIn } from '../squad/squad'

type Column = {
  key: string
  header: string
  /** What a screen reader says. */
  name: string
  of: (stats: PlayerStats) => number
  /** What a whole squad has played or won together is no sum of its players’. */
  hasTotal: boolean
}

export const COLUMNS = [
  { key: 'apps', header: 'P', name: 'Appearances', of: ({ apps }) => apps, hasTotal: false },
  { key: 'goals', header: '⚽', name: 'Goals', of: ({ goals }) => goals, hasTotal: true },
  { key: 'assists', header: '🅰️', name: 'Assists', of: ({ assists }) => assists, hasTotal: true },
  {
    key: 'ga',
    header: 'G+A',
    name: 'Goals + assists',
    hasTotal: true,
    of: ({ goals, assists }) => goals + assists,
  },
  { key: 'mvps', header: '🌟', name: 'MVP awards', of: ({ mvps }) => mvps, hasTotal: false },
  {
    key: 'yellows',
    header: '🟨',
    name: 'Yellow cards',
    of: ({ yellows }) => yellows,
    hasTotal: true,
  },
  { key: 'reds', header: '🟥', name: 'Red cards', of: ({ reds }) => reds, hasTotal: true },
] as const satisfies Column[]
export type ColumnKey = (typeof COLUMNS)[number]['key']

/** Whoever has most comes first; among equals who has played more, then by name. */
export const sortedBy = (key: ColumnKey, players: readonly TeamMember[]): TeamMember[] => {
  const { of } = COLUMNS.find((column) => column.key === key) ?? COLUMNS[0]
  return [...players].sort(
    (one, other) =>
      of(other.stats) - of(one.stats) ||
      other.stats.apps - one.stats.apps ||
      one.name.localeCompare(other.name),
  )
}

const LEADERS = [
  { key: 'goals', title: '⚽ Top scorer' },
  { key: 'assists', title: '🅰️ Most assists' },
  { key: 'mvps', title: '🌟 Most MVPs' },
  { key: 'apps', title: '👟 Most games' },
] as const

/** Who leads in each, if anybody does. */
export const leadersIn = (players: readonly TeamMember[]) =>
  LEADERS.map(({ key, title }) => {
    const leader = leaderIn(players, key)
    return { title, leader: leader && { ...leader, name: shortName(leader.name) } }
  })

/** "Mary Wanjiku Otieno" is Mary Otieno. */
export function shortName(name: string): string {
  const words = name.trim().split(/\s+/)
  return words.length > 1 ? `${words[0]} ${words.at(-1)}` : name.trim()
}

/** "+3", "0" or "-2" */
export const differenceText = (difference: number) =>
  difference > 0 ? `+${difference}` : String(difference)
