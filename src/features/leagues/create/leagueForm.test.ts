import { tuesdayAt } from '@sandbox/testClient'
import { asRead } from '@test/asRead'

import {
  feeHint,
  newLeague,
  prizesIfFull,
  readLeague,
  splitOf,
  startingOn,
  type LeagueForm,
} from './leagueForm'

const NOW = tuesdayAt('23:30')
const form = (part: Partial<LeagueForm>): LeagueForm => ({
  ...newLeague('2027-01-12'),
  ...part,
})

test.each<[Partial<LeagueForm>, string, string]>([
  [
    { fee: '1,000' },
    'Captains pay by M-Pesa. 8 teams → KES 8,000 pot; ZUVO keeps 10%.',
    'If full: 1st KES 4,320 · 2nd KES 1,800 · 3rd KES 1,080',
  ],
  [
    { fee: '333', maxTeams: 6 },
    'Captains pay by M-Pesa. 6 teams → KES 1,998 pot; ZUVO keeps 10%.',
    'If full: 1st KES 1,078.92 · 2nd KES 449.55 · 3rd KES 269.73',
  ],
  [{ fee: '0' }, 'Free to enter.', 'If full: 1st KES 0 · 2nd KES 0 · 3rd KES 0'],
])('what %o means is told to the cent', (part, hint, prizes) => {
  expect(feeHint(form(part))).toBe(hint)
  expect(asRead(prizesIfFull(form(part)))).toBe(prizes)
})

test('prizes follow the number of teams until they are chosen', () => {
  expect([8, 4].map((maxTeams) => splitOf(form({ maxTeams })))).toEqual(['top3', 'top2'])
  expect(splitOf(form({ maxTeams: 4, split: 'top3' }))).toBe('top3')
})

test('an earlier start takes the deadline with it', () => {
  const late = form({ closesBefore: 3 })
  const startingFrom = (date: string) => startingOn(date, late, NOW)
  expect(startingFrom('2027-01-26')).toEqual({ starts: '2027-01-26', closesBefore: 3 })
  expect(startingFrom('2027-01-15')).toEqual({ starts: '2027-01-15', closesBefore: 1 })
})

test('days begin at midnight in Nairobi, and a free league has no prizes', () => {
  const named = { name: ' Nairobi 5s ', seasonName: ' ' }
  expect(readLeague(form(named), '@Nairobi_5s', NOW)).toEqual({
    name: 'Nairobi 5s',
    handle: '@Nairobi_5s',
    sport: 'football',
    format: '5-a-side',
    season_start: '2027-01-18T21:00:00.000Z',
    registration_deadline: '2027-01-17T21:00:00.000Z',
    match_day: 3,
    match_time: '19:00',
    max_teams: 8,
  })
  expect(readLeague(form({ ...named, fee: '1500' }), 'nairobi', NOW)).toMatchObject({
    entry_fee_cents: 150_000,
    prize_split: 'top3',
  })
  expect(readLeague(form({ ...named, fee: '12,50' }), 'nairobi', NOW)).toBeNull()
})
