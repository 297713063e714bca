import { Text } from 'react-native'

import type { PersonalInsights } from '@/core/api/records/figures'
import { fireEvent, loseConnection, openApp, screen } from '@test/openApp'
import { pass, see } from '@test/person'
import { sandboxWhere } from '@test/sandboxWhere'

import { Insights } from './Insights'
import { change, weekText } from './insightsText'

const routes = { insights: Insights, '(tabs)/(explore)/index': () => <Text>Exploring</Text> }

test.each([
  [50_000, 40_000, '▲ 25% vs Dec'],
  [40_000, 50_000, '▼ 20% vs Dec'],
  [1, 3, '▼ 67% vs Dec'],
  [1001, 1000, 'Same as Dec'],
  [500, 0, 'New this month (none in Dec)'],
  [0, 0, 'Same as Dec'],
  [500, null, undefined],
])('%d after %d: %s', (current, previous, text) => {
  expect(change(current, previous, '2026-12')).toBe(text)
})

test('half of the outings make a weekend person', () => {
  const spent = { weekdaySpentCents: 0, weekendSpentCents: 0 }
  expect(weekText({ weekday: 1, weekend: 1, ...spent }).text).toContain('weekend person — 50%')
  expect(weekText({ weekday: 2, weekend: 1, ...spent }).text).toContain('weekdays — 67%')
})

const month = (name: string, spentCents: number) => ({
  month: name,
  spentCents,
  earnedCents: 0,
  count: 2,
})

const found: PersonalInsights = {
  thisMonth: { ...month('2027-01', 50_000), prevSpentCents: 40_000, prevCount: 0 },
  series: [month('2026-11', 1), month('2026-12', 1_000_000), month('2027-01', 50_000)],
  totals: { count: 6, spentCents: 1_050_001, earnedCents: 0, avgPerMonth: 2 },
  earns: false,
  byDay: [0, 2, 1, 0, 0, 2, 1],
  weekdays: { weekday: 3, weekend: 3, weekdaySpentCents: 0, weekendSpentCents: 1_050_001 },
  byTimeOfDay: { morning: 3, afternoon: 0, evening: 3, night: 0 },
  categories: [{ name: 'Hike', count: 4, spentCents: 0 }],
  places: [{ name: 'Mpaka Road', count: 2 }],
}

const answer = (changes: Partial<PersonalInsights>) =>
  sandboxWhere('/v1/me/insights', () => Response.json({ ...found, ...changes }))

test('compares months, tells habits, and shows the month that is picked', async () => {
  await openApp('/insights', { routes, sandbox: answer({}), as: 'renter' })
  await see('▲ 25% vs Dec')
  await see('New this month (none in Dec)')
  await see('Tuesdays are your busiest day.')
  await see('You usually go in the morning.')
  await see(/Free/)
  expect(screen.getByTestId('bar 2026-11')).toHaveStyle({ height: '4%' })
  expect(screen.queryByRole('button', { name: 'Earned' })).toBeNull()

  fireEvent.press(screen.getByRole('button', { name: 'December 2026: KES 10,000' }))
  await see('December 2026 · KES 10,000 · 2 activities')
  fireEvent.press(screen.getByRole('button', { name: 'Activities' }))
  await see('December 2026 · 2 activities · KES 10,000')
})

test('says that there is nothing yet, and where to begin', async () => {
  const totals = { count: 0, spentCents: 0, earnedCents: 0, avgPerMonth: 0 }
  await openApp('/insights', { routes, sandbox: answer({ totals }), as: 'newcomer' })
  await see(/in the last 6 months/)
  fireEvent.press(screen.getByRole('tab', { name: '12 months' }))
  await see(/in the last 12 months/)
  fireEvent.press(screen.getByRole('button', { name: 'Explore' }))
  await see('Exploring')
})

test('a range that can’t be loaded leaves the way back to the one that was', async () => {
  await openApp('/insights', { routes, sandbox: answer({}), as: 'renter' })
  await see('▲ 25% vs Dec')
  loseConnection()
  fireEvent.press(screen.getByRole('tab', { name: '12 months' }))
  await pass(5000)
  await see(/No connection/)
  fireEvent.press(screen.getByRole('tab', { name: '6 months' }))
  await see('▲ 25% vs Dec')
})
