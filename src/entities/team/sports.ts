import type { TeamSport } from '@/rules'

export const SPORT_ICON: Record<TeamSport, string> = {
  football: '⚽',
  basketball: '🏀',
  tennis: '🎾',
  volleyball: '🏐',
  netball: '🥅',
  rugby: '🏉',
  hockey: '🏑',
  other: '🏅',
}
