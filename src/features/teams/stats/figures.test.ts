import type { TeamMember } from '@/core/api/records/team'

import { differenceText, leadersIn, shortName, sortedBy } from './figures'

const NOTHING = { apps: 0, goals: 0, assists: 0, mvps: 0, yellows: 0, reds: 0 }
const player = (name: string, stats: Partial<typeof NOTHING>) =>
  ({ name, stats: { ...NOTHING, ...stats } }) as TeamMember

const SQUAD = [
  player('Zawadi', { apps: 2, goals: 3, assists: 1 }),
  player('Mary Wanjiku Otieno', { apps: 4, goals: 3 }),
  player('Ben', { apps: 4, assists: 5 }),
  player('Amina', { apps: 4, assists: 5 }),
]

test.each([
  ['goals', 'Mary Wanjiku Otieno, Zawadi, Amina, Ben'],
  ['ga', 'Amina, Ben, Zawadi, Mary Wanjiku Otieno'],
  ['apps', 'Amina, Ben, Mary Wanjiku Otieno, Zawadi'],
  ['reds', 'Amina, Ben, Mary Wanjiku Otieno, Zawadi'],
] as const)('by %s the squad stands in this order: %s', (column, order) => {
  expect(
    sortedBy(column, SQUAD)
      .map(({ name }) => name)
      .join(', '),
  ).toBe(order)
})

test('a leader is the first of the squad with most, and nobody leads with nothing', () => {
  expect(leadersIn(SQUAD).map(({ leader }) => leader)).toEqual([
    { name: 'Zawadi', value: 3 },
    { name: 'Ben', value: 5 },
    undefined,
    { name: 'Mary Otieno', value: 4 },
  ])
  expect(leadersIn([]).every(({ leader }) => leader === undefined)).toBe(true)
})

test('names and differences are short', () => {
  expect([' Ben ', 'Mary  Wanjiku Otieno'].map(shortName)).toEqual(['Ben', 'Mary Otieno'])
  expect([3, 0, -2].map(differenceText)).toEqual(['+3', '0', '-2'])
})
