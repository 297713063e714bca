import type { Challenge } from '@/core/api/records/challenge'
import { HOUR_MS, MINUTE_MS } from '@/rules'
import { screen, showPart } from '@test/openApp'
import { normalizer } from '@test/person'

import { ChallengeCard } from './ChallengeCard'
import { timeLeft } from './looks'

const NOW = Date.parse('2027-01-02T09:00:00Z')
beforeEach(() => jest.useFakeTimers({ now: NOW }))

const slot = (day: number) => ({
  start: `2027-01-0${day}T15:00:00.000Z`,
  end: `2027-01-0${day}T16:00:00.000Z`,
})
const DIRECT: Challenge = {
  id: 'c1',
  type: 'direct',
  status: 'pending',
  sport: 'football',
  format: '5-a-side',
  challenger: { id: 'us', name: 'Mpaka Rovers' },
  challenged: { id: 'them', name: 'Parklands Eagles' },
  myTeamId: 'us',
  isMine: true,
  myTurn: false,
  canAct: true,
  canExpressInterest: false,
  myInterestTeamIds: [],
  interests: [],
  interestCount: 2,
  slots: [slot(4), slot(5), slot(6)],
  agreedStart: null,
  agreedEnd: null,
  expiresAt: new Date(NOW + 5 * HOUR_MS).toISOString(),
  countersLeft: 3,
  costSplit: 'fifty_fifty',
  locationPreference: 'neutral',
  preferredArea: null,
  message: null,
  matchId: null,
  pitch: null,
  result: null,
  headToHead: null,
  challengerBand: null,
  declineReason: null,
  history: [],
}
const OPEN: Challenge = { ...DIRECT, type: 'open', status: 'open', challenged: null }
const PLAYED: Challenge = {
  ...DIRECT,
  status: 'completed',
  agreedStart: slot(4).start,
  agreedEnd: slot(4).end,
  result: { homeTeamId: 'them', home: 3, away: 1 },
}

test.each<[string, Challenge, string | undefined, string]>([
  [
    'that waits for the others',
    DIRECT,
    'us',
    '⚽ vs Parklands Eagles|PENDING|5-a-side · 3 time options|50/50 cost split · expires in 5h',
  ],
  [
    'that waits for us',
    { ...DIRECT, myTurn: true, challengerBand: 'trusted', slots: [slot(4)] },
    'them',
    '⚽ Mpaka Rovers challenged you|PENDING · YOUR MOVE|Team score ⭐ Trusted|5-a-side · 1 time option|50/50 cost split · expires in 5h',
  ],
  [
    'for any team',
    { ...OPEN, preferredArea: 'Kasarani' },
    undefined,
    '⚽ Your open challenge|OPEN CHALLENGE|5-a-side · 3 time options|50/50 cost split · 📍 Kasarani · 2 interested · expires in 5h',
  ],
  [
    'of somebody else for any team, past its time',
    { ...OPEN, isMine: false, expiresAt: new Date(NOW).toISOString() },
    undefined,
    '⚽ Mpaka Rovers|OPEN CHALLENGE|5-a-side · 3 time options|50/50 cost split · 2 interested · expired',
  ],
  [
    'that was lost away',
    PLAYED,
    'us',
    '⚽ vs Parklands Eagles|PLAYED|5-a-side · Mon, 4 Jan · 18:00 – 19:00|L 1–3 · 50/50 cost split',
  ],
  [
    'that was drawn',
    { ...PLAYED, result: { homeTeamId: 'us', home: 2, away: 2 } },
    'them',
    '⚽ Mpaka Rovers challenged you|PLAYED|5-a-side · Mon, 4 Jan · 18:00 – 19:00|D 2–2 · 50/50 cost split',
  ],
])('a card tells of a challenge %s', (_, challenge, teamId, texts) => {
  showPart(<ChallengeCard challenge={challenge} teamId={teamId} />)
  expect(screen.getByRole('button')).toHaveTextContent(texts.replaceAll('|', ''), { normalizer })
})

test.each<[string, Partial<Challenge>, string | undefined, RegExp]>([
  ['who is challenged to pay', { costSplit: 'challenged_pays' }, 'them', /You pay/],
  ['who lets the others pay', { costSplit: 'challenged_pays' }, 'us', /Opponent pays/],
  ['who has offered to pay', { costSplit: 'challenger_pays' }, undefined, /You pay/],
  ['whom the others treat', { costSplit: 'challenger_pays' }, 'them', /Challenger pays/],
  [
    'who could take it up',
    { ...OPEN, myTeamId: null, canExpressInterest: true, costSplit: 'challenged_pays' },
    undefined,
    /You pay/,
  ],
  [
    'who only looks',
    { ...OPEN, myTeamId: null, costSplit: 'challenged_pays' },
    undefined,
    /Opponent pays/,
  ],
])('the cost of the pitch, for the team %s', (_, more, teamId, text) => {
  showPart(<ChallengeCard challenge={{ ...DIRECT, ...more }} teamId={teamId} />)
  expect(screen.getByRole('button')).toHaveTextContent(text)
})

test.each([
  [25.5 * HOUR_MS, '1d 1h'],
  [24 * HOUR_MS, '1d 0h'],
  [6 * HOUR_MS - MINUTE_MS, '5h'],
  [59.5 * MINUTE_MS, '60m'],
  [MINUTE_MS / 2, '1m'],
  [0, null],
])('%p milliseconds before its end it reads %p', (left, text) =>
  expect(timeLeft(new Date(NOW + left).toISOString(), NOW)).toBe(text),
)
