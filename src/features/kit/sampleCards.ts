import type { ShareCard, ShareCardData } from '@/core/api/records/shareCard'

const HOME = { id: 'home', name: 'Mpaka Rovers', handle: 'mpaka_rovers' }
const AWAY = { id: 'away', name: 'Parklands Eagles', handle: 'parklands_eagles' }

const goal = (
  side: 'home' | 'away',
  scorer: string | null,
  minute: number | null,
  assist = '',
) => ({
  side,
  scorer,
  minute,
  assist: assist || null,
  ownGoal: false,
})

/** What people hope for: few goals, names that fit. */
const USUAL: ShareCardData = {
  home: HOME,
  away: AWAY,
  date: '2027-01-09T15:00:00Z',
  venue: 'Mpaka Road Five-a-side',
  teamHandle: HOME.handle,
  score: { home: 2, away: 1 },
  goals: [
    goal('home', 'Juma Hamisi', 12, 'Victor Barasa'),
    goal('home', 'Juma Hamisi', 67),
    goal('away', 'Felix Mutiso', 40),
  ],
  h2h: { played: 4, won: 2, drawn: 1, lost: 1 },
  player: { name: 'Juma Hamisi', goals: 2, assists: 0 },
  team: HOME,
}

const SCORERS = [
  'Bartholomew Wanjiku-Kamau',
  'Oluwaseun Adebayo-Richardson',
  'Njambi 🔥',
  'Christopher Kiprotich arap Langat',
  'Wangari Muthoni Kariuki',
  'Mohammed Abdirahman Hassan',
  'Ali',
  'Ochieng’ Nyong’o',
  'Tumaini Mwakasungula',
  'Élodie Uwimana',
  'Baraka O.',
]

/** What a card has to stand: long names, eleven scorers, emojis. */
const HARD: ShareCardData = {
  home: {
    ...HOME,
    name: 'Harambee Queens of Lower Kabete ⚽🔥',
    handle: 'harambee_queens_of_lowerkabete',
  },
  away: { ...AWAY, name: 'Wananchi Internationals Community FC' },
  date: '2027-01-09T15:00:00Z',
  venue: 'Nairobi International School Sports Complex, Pitch 2 (Artificial), Westlands',
  teamHandle: 'harambee_queens_of_lowerkabete',
  score: { home: 13, away: 10 },
  league: { name: 'Westlands & Parklands Corporate Sunday League 2027' },
  goals: [
    ...SCORERS.flatMap((scorer, nth) => [
      goal('home', scorer, 5 + nth * 7, 'Wilhelmina Achieng-Odhiambo'),
      ...(nth < 2 ? [goal('home', scorer, 80 + nth, 'Juma'), goal('home', scorer, 90)] : []),
    ]),
    ...SCORERS.slice(1).map((scorer, nth) => goal('away', scorer, 3 + nth * 8, scorer)),
    { ...goal('away', 'Maximilian Njoroge-Oduya', 88), ownGoal: true },
  ],
  h2h: { played: 24, won: 12, drawn: 10, lost: 2 },
  player: { name: 'Christopher Kiprotich arap Langat', goals: 12, assists: 11 },
  team: { name: 'Harambee Queens of Lower Kabete ⚽🔥', handle: 'harambee_queens_of_lowerkabete' },
}

const SEASON = {
  position: 1,
  points: 39,
  won: 12,
  drawn: 3,
  lost: 1,
  goalsFor: 41,
  goalsAgainst: 17,
}

/** One of each type, and both kinds of milestones. */
function cardsWith(data: ShareCardData): ShareCard[] {
  const name = data.player?.name ?? ''
  const card = (type: ShareCard['type'], more: ShareCardData = {}): ShareCard => ({
    id: `${type} ${more.milestone?.kind}`,
    type,
    teamId: 'home',
    memberId: null,
    captions: {},
    data: { ...data, ...more },
  })
  return [
    card('fixture'),
    card('match_result'),
    card('big_win'),
    card('clean_sheet', { score: { home: 3, away: 0 }, league: null }),
    card('rivalry'),
    card('title_decider'),
    card('player_stat'),
    card('mvp', { mvp: { name, votes: 7, shared: true } }),
    card('milestone', { milestone: { kind: 'goals', value: 100, player: name } }),
    card('milestone', { milestone: { kind: 'win_streak_5', team: data.team?.name } }),
    card('season_summary', { season: SEASON }),
  ]
}

export const SAMPLE_CARDS = { usual: cardsWith(USUAL), hard: cardsWith(HARD) }
