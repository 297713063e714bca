import type { TeamSport } from '@/rules'

/** The server may know sports that this build doesn't. */
export const SPORT_ICON: Readonly<Record<string, string>> = {
  football: '⚽',
  basketball: '🏀',
  tennis: '🎾',
  volleyball: '🏐',
  netball: '🥅',
  rugby: '🏉',
  hockey: '🏑',
  other: '🏅',
} satisfies Record<TeamSport, string>
