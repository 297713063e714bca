import { TEAM_SPORTS, type TeamSport } from '@/rules'

/* The server may know sports that this build doesn't. */

export const SPORT_LABEL: Readonly<Record<string, string>> = {
  football: 'Football',
  basketball: 'Basketball',
  tennis: 'Tennis',
  volleyball: 'Volleyball',
  netball: 'Netball',
  rugby: 'Rugby',
  hockey: 'Hockey',
  other: 'Other',
} satisfies Record<TeamSport, string>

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

export const sportIcon = (sport: string) => SPORT_ICON[sport] ?? '🏅'

/** Those that people look for a game in, in the order to offer. */
export const PLAYED_SPORTS = TEAM_SPORTS.filter((sport) => sport !== 'other')

/** "⚽ Football" */
export const sportName = (sport: TeamSport) => `${SPORT_ICON[sport]} ${SPORT_LABEL[sport]}`

/** Where people play. Some sports have no positions. */
export const POSITIONS: Readonly<Record<string, readonly string[]>> = {
  football: ['Goalkeeper', 'Defender', 'Midfielder', 'Winger', 'Striker'],
  basketball: ['Point guard', 'Shooting guard', 'Forward', 'Center'],
  volleyball: ['Setter', 'Outside hitter', 'Middle blocker', 'Libero'],
  netball: ['GS', 'GA', 'WA', 'C', 'WD', 'GD', 'GK'],
  rugby: [
    'Prop',
    'Hooker',
    'Lock',
    'Flanker',
    'Scrum-half',
    'Fly-half',
    'Centre',
    'Wing',
    'Fullback',
  ],
  hockey: ['Goalkeeper', 'Defender', 'Midfielder', 'Forward'],
} satisfies Partial<Record<TeamSport, string[]>>
