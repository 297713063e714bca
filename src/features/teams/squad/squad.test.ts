import type { TeamMember } from '@/core/api/records/team'

import { activeSquad, groupsOf, leadersOf, statsText } from './squad'

const player = (name: string, more: Partial<TeamMember> = {}, goals = 0): TeamMember => ({
  id: name,
  name,
  avatar: null,
  role: 'player',
  status: 'active',
  isUser: true,
  jerseyNumber: null,
  position: null,
  injuredUntil: null,
  inviteExpiresAt: null,
  stats: { apps: 1, goals, assists: 0, mvps: 0, yellows: 0, reds: 0 },
  ...more,
})

const squad = activeSquad([
  player('Zed'),
  player('Amina'),
  player('Otis', { jerseyNumber: 5 }, 3),
  player('Sub', { jerseyNumber: 2, role: 'substitute', position: 'Left back' }),
  player('Vera', { role: 'vice_captain' }),
  player('Cap', { role: 'captain', jerseyNumber: 10, position: 'Striker' }, 3),
  player('Later', { status: 'invited' }),
])
const names = (players: TeamMember[]) => players.map(({ name }) => name)

test('a squad is led by its captains, then goes by number and name', () => {
  expect(names(squad)).toEqual(['Cap', 'Vera', 'Sub', 'Otis', 'Amina', 'Zed'])
})

test('it is grouped by position once somebody has one', () => {
  expect(groupsOf(squad, 'football').map(({ title, players }) => [title, names(players)])).toEqual([
    ['Strikers', ['Cap']],
    ['Left backs', ['Sub']],
    ['Position not set', ['Vera', 'Otis', 'Amina', 'Zed']],
  ])
  const plain = squad.map((one) => ({ ...one, position: null }))
  expect(groupsOf(plain, 'football')).toEqual([{ players: plain }])
  const netball = [player('Shooter', { position: 'GS' })]
  expect(groupsOf(netball, 'netball')[0]?.title).toBe('GS')
})

test('whoever has done most is named, among equals the first in the squad', () => {
  expect(leadersOf(squad)).toEqual([{ title: 'Top scorer', value: 3, name: 'Cap' }])
})

test.each([
  [{ apps: 0, goals: 4 }, 'No matches yet'],
  [{ apps: 1 }, '1 app'],
  [{ apps: 3, goals: 2, mvps: 1 }, '3 apps · 2 G · 1 MVP'],
])('%j reads %s', (stats, text) => {
  const nothing = { apps: 0, goals: 0, assists: 0, mvps: 0, yellows: 0, reds: 0 }
  expect(statsText(player('Any', { stats: { ...nothing, ...stats } }))).toBe(text)
})
