import {
  computeStandings,
  firstMatchDay,
  fixtureTime,
  isValidMatchTime,
  prizeShares,
  roundRobin,
  type LeagueResult,
} from './leagues'

describe('fixtures', () => {
  test.each([
    ['', []],
    ['A', []],
    ['AB', ['AB']],
    ['ABC', ['CB', 'CA', 'AB']],
    ['ABCD', ['AD CB', 'CA DB', 'AB DC']],
    ['ABCDE', ['EB CD', 'EA CB', 'AD CE', 'CA DB', 'AB DE']],
  ])('of %j, home team first', (teams, rounds) => {
    const written = roundRobin([...teams]).map((round) =>
      round.map((pair) => pair.join('')).join(' '),
    )
    expect(written).toEqual(rounds)
  })

  test.each([
    [6, '16:00', '2025-03-08T16:00:00+03:00'],
    [3, '09:00', '2025-03-05T09:00:00+03:00'],
    [3, '08:00', '2025-03-12T08:00:00+03:00'],
    [0, '00:30', '2025-03-09T00:30:00+03:00'],
  ] as const)('start on weekday %d at %s: %s', (weekday, time, first) => {
    const wednesdayMorning = new Date('2025-03-05T09:00:00+03:00')
    expect(firstMatchDay(wednesdayMorning, weekday, time)).toBe(Date.parse(first))
  })

  test('follow each other by the slot, and a week later by the round', () => {
    const first = new Date('2025-03-08T16:00:00+03:00')
    expect(fixtureTime(first, 2, 3, 50)).toBe(Date.parse('2025-03-22T18:30:00+03:00'))
  })

  test('take times of day only', () => {
    const times = ['00:00', '23:59', '24:00', '12:60', '9:00', '18:00 ']
    expect(times.filter(isValidMatchTime)).toEqual(['00:00', '23:59'])
    expect(firstMatchDay(0, 3, '24:00')).toBeNaN()
  })
})

describe('the table', () => {
  /** "A 3-0 C", each a day after the one before. */
  const played = (...lines: string[]): LeagueResult[] =>
    lines.map((line, day) => {
      const [homeId = '', goals = '', awayId = ''] = line.split(' ')
      const [home = 0, away = 0] = goals.split('-').map(Number)
      return { homeId, awayId, home, away, at: new Date(2027, 0, day + 1) }
    })
  const order = (teams: string, ...lines: string[]) =>
    computeStandings([...teams], played(...lines))
      .map(({ teamId }) => teamId)
      .join('')

  test('counts results, the latest first in the form', () => {
    const results = played('A 1-0 B', 'B 2-2 A', 'A 0-3 B', 'A 9-0 X')
    expect(computeStandings(['A', 'B'], results)).toEqual([
      {
        teamId: 'B',
        played: 3,
        won: 1,
        drawn: 1,
        lost: 1,
        goalsFor: 5,
        goalsAgainst: 3,
        goalDifference: 2,
        points: 4,
        form: ['W', 'D', 'L'],
        position: 1,
      },
      {
        teamId: 'A',
        played: 3,
        won: 1,
        drawn: 1,
        lost: 1,
        goalsFor: 3,
        goalsAgainst: 5,
        goalDifference: -2,
        points: 4,
        form: ['L', 'D', 'W'],
        position: 2,
      },
    ])
  })

  test('ranks level teams by goals, then their own games, then form, then id', () => {
    expect(order('CBA')).toBe('ABC')
    expect(order('ABC', 'A 3-0 C', 'B 2-1 A', 'C 2-0 B')).toBe('ACB')
    // A and B never met and are level on points and goals. A’s win is too old for its form.
    const defeats = (team: string) => Array.from({ length: 5 }, () => `${team} 0-1 Z`)
    expect(order('ABXZ', 'A 6-0 X', ...defeats('A'), ...defeats('B'), 'B 6-0 X')).toBe('ZBAX')
  })
})

test.each([
  [800_000, 'top3', 8, 80_000, 'top3', [432_000, 180_000, 108_000]],
  [1_112, 'top3', 8, 111, 'top3', [601, 250, 150]],
  [1_000, 'top3', 3, 100, 'top2', [630, 270]],
  [1_000, 'top2', 2, 100, 'winner', [900]],
  [1_000, 'winner', 12, 100, 'winner', [900]],
  [1_000, 'top3', 0, 100, 'winner', [900]],
  [0, 'top2', 8, 0, 'top2', [0, 0]],
] as const)(
  'a pot of %d cents for %s among %d teams',
  (pool, asked, teams, commission, split, places) => {
    expect(prizeShares(pool, asked, teams)).toEqual({
      commission,
      prizes: pool - commission,
      split,
      places,
    })
  },
)
