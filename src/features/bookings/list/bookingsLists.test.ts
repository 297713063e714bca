import { byDay } from './bookingsLists'
import type { BookingsRow } from './bookingsRows'

test('days begin at midnight in Nairobi, and a week is seven of them', () => {
  const now = Date.parse('2027-01-01T23:30:00+03:00')
  const startingIn = (hours: number): BookingsRow => ({
    key: `${hours} h`,
    at: new Date(now + hours * 3_600_000).toISOString(),
    title: '',
    icon: '',
    line: '',
    status: { label: '', color: '' },
    live: false,
    to: '/',
  })
  const rows = [-30, 0.4, 0.5, 24.4, 24.5, 144.4, 144.5].map(startingIn)
  expect(
    byDay(rows, '2027-01-01').map((day) => [day.group, ...day.rows.map(({ key }) => key)]),
  ).toEqual([
    ['Today', '-30 h', '0.4 h'],
    ['Tomorrow', '0.5 h', '24.4 h'],
    ['This week', '24.5 h', '144.4 h'],
    ['Later', '144.5 h'],
  ])
})
