import { namesFor, sizeFor } from './fit'
import { ordinal } from './looks'
import { sideSummary } from './sideSummary'

const goal = (scorer: string | null, minute: number | null, more = {}) => ({
  side: 'home' as const,
  scorer,
  minute,
  ownGoal: false,
  assist: null,
  ...more,
})

test('goals stand by their scorer, in the order of the first ones', () => {
  const goals = [
    goal('Juma', 12, { assist: 'Victor' }),
    goal(null, null),
    goal('Juma', 67, { assist: 'Victor' }),
    goal('Felix', 70, { ownGoal: true, assist: 'Asha' }),
    goal(null, 80, { ownGoal: true }),
    goal('Collins', 1, { side: 'away' }),
  ]
  expect(sideSummary({ goals }, 'home', 6)).toEqual({
    scorers: ["⚽ Juma 12' 67'", '⚽ Goal', "⚽ Felix (OG) 70'", "⚽ Own goal 80'"],
    assists: ['Victor ×2', 'Asha'],
  })
  expect(sideSummary({ goals }, 'home', 3).scorers).toEqual([
    "⚽ Juma 12' 67'",
    '⚽ Goal',
    '+2 more',
  ])
})

test('without a log, the list of scorers tells it', () => {
  const home = { id: 'us', name: 'Us', handle: 'us' }
  const scorers = [
    { teamId: 'us', name: 'Juma', goals: 2, assists: 0 },
    { teamId: 'us', name: 'Asha', goals: 0, assists: 1 },
    { teamId: 'them', name: 'Felix', goals: 1, assists: 0 },
  ]
  expect(sideSummary({ home, away: null, scorers }, 'home', 3)).toEqual({
    scorers: ['⚽ Juma ×2'],
    assists: ['Asha'],
  })
  expect(sideSummary({ home, away: null, scorers }, 'away', 3).scorers).toEqual([])
})

test('places in a league', () => {
  expect([1, 2, 3, 4, 11, 12, 13, 21, 22, 101, 111].map(ordinal).join(' ')).toBe(
    '1st 2nd 3rd 4th 11th 12th 13th 21st 22nd 101st 111th',
  )
})

test('long names get smaller letters, and many names a number', () => {
  const room = { size: 18, width: 100, lines: 2 }
  expect(sizeFor(['Mpaka Rovers'], room)).toBe(18)
  const small = sizeFor(['Wananchi Internationals'], room)
  expect(small).toBeLessThan(18)
  expect(small).toBeGreaterThan(9)
  expect(namesFor(['Asha', 'Juma'], room)).toBe('Asha, Juma')
  expect(namesFor(['Asha', ...Array<string>(10).fill('Wilhelmina')], room)).toBe('Asha & 10 more')
})
