import {
  decodeMatchQr,
  encodeMatchQr,
  h2hDelta,
  h2hFor,
  mvpWinners,
  outcomeFor,
  resolveResult,
  scoreFromEvents,
  verifyMatchQr,
} from './matches'

test('an own goal counts for the other side', () => {
  const score = scoreFromEvents([
    { type: 'goal', side: 'home' },
    { type: 'own_goal', side: 'home' },
    { type: 'goal', side: 'away' },
    { type: 'yellow', side: 'home' },
  ])
  expect(score).toEqual({ home: 1, away: 2 })
})

test('tells each side its outcome', () => {
  const outcomes = (home: number, away: number) =>
    (['home', 'away'] as const).map((side) => outcomeFor(side, { home, away }))
  expect(outcomes(2, 1)).toEqual(['win', 'loss'])
  expect(outcomes(0, 1)).toEqual(['loss', 'win'])
  expect(outcomes(1, 1)).toEqual(['draw', 'draw'])
})

const won = { home: 2, away: 1 }
const drawn = { home: 1, away: 1 }
test.each([
  ['an opponent off the platform', false, won, null, 'confirmed'],
  ['an opponent off the platform', false, null, null, 'pending'],
  ['a team', true, won, null, 'pending'],
  ['a team', true, null, won, 'pending'],
  ['a team', true, won, { ...won }, 'confirmed'],
  ['a team', true, won, drawn, 'disputed'],
])('against %s (%s), reports %j and %j are %s', (_, onPlatform, home, away, result) => {
  expect(resolveResult(home, away, onPlatform)).toBe(result)
})

test('players with equally many votes share the title', () => {
  expect(mvpWinners(['b', 'a', 'c', 'b', 'a'])).toEqual({ winners: ['a', 'b'], votes: 2 })
  expect(mvpWinners([])).toEqual({ winners: [], votes: 0 })
})

test('a pair of teams has one record, whoever is at home', () => {
  const atLions = h2hDelta('lions', 'bulls', { home: 3, away: 1 })
  expect(atLions).toEqual({
    teamAId: 'bulls',
    teamBId: 'lions',
    gamesPlayed: 1,
    teamAWins: 0,
    teamBWins: 1,
    draws: 0,
    teamAGoals: 1,
    teamBGoals: 3,
  })
  expect(h2hDelta('bulls', 'lions', { home: 1, away: 3 })).toEqual(atLions)

  const seen = { played: 1, drawn: 0 }
  expect(h2hFor('lions', atLions)).toEqual({
    ...seen,
    won: 1,
    lost: 0,
    goalsFor: 3,
    goalsAgainst: 1,
  })
  expect(h2hFor('bulls', atLions)).toEqual({
    ...seen,
    won: 0,
    lost: 1,
    goalsFor: 1,
    goalsAgainst: 3,
  })
  expect(() => h2hDelta('lions', 'lions', drawn)).toThrow('A team cannot play itself')
})

describe('the code of match day', () => {
  const matchId = '0b7c1f7e-52f1-4c8e-9d57-3f1f0e1c2a3b'
  const secret = '00ff'.repeat(16)
  const now = 1_800_000_000_000 // the first moment of a 30-second step
  const code = encodeMatchQr(matchId, secret, now)

  test('is read back and holds for the steps around its own', () => {
    const token = decodeMatchQr(code)?.token ?? ''
    expect(decodeMatchQr(code)).toEqual({ matchId, token })
    const holdsAfter = (seconds: number) =>
      verifyMatchQr(matchId, secret, token, now + seconds * 1_000)
    expect([-31, -30, 0, 59, 60].map(holdsAfter)).toEqual([false, true, true, true, false])
    expect(verifyMatchQr(matchId.replace('0', '1'), secret, token, now)).toBe(false)
  })

  test.each([
    ['a space after it', `${code} `],
    ['a digit less', code.slice(0, -1)],
    ['capitals', code.toUpperCase().replace('ZUVO:M1', 'zuvo:m1')],
    ['a booking’s mark', code.replace('m1', 'b1')],
  ])('is none with %s', (_, text) => {
    expect(decodeMatchQr(text)).toBeNull()
  })
})
