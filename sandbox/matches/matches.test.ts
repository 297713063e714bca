import type { Match } from '@/core/api/records/match'
import type { Team } from '@/core/api/records/team'
import { HOUR_MS } from '@/rules'

import { idOf } from '../ids'
import { teamId } from '../teams/seed'
import { openSandbox } from '../testClient'

const rovers = `/teams/${teamId('rovers')}`
const today = `/matches/${idOf('match:today')}`

test('what a team and its players have to show follows from their matches', async () => {
  const { appOf } = openSandbox()
  const team = await appOf('captain')<Team>('GET', rovers)
  expect(team.record).toEqual({
    played: 10,
    won: 4,
    drawn: 3,
    lost: 3,
    goalsFor: 25,
    goalsAgainst: 25,
  })
  const striker = team.members.find(({ handle }) => handle === 'juma_nine')
  expect(striker?.stats).toEqual({
    apps: 10,
    goals: 9,
    assists: 3,
    mvps: 1,
    yellows: 0,
    reds: 0,
  })
  const hurt = team.members.filter(({ injuredUntil }) => injuredUntil)
  expect(hurt.map(({ name }) => name)).toEqual(['Timothy Wekesa'])
})

test('an onlooker gets a match without its squads, and a team’s squad only if it is public', async () => {
  const { appOf } = openSandbox()
  const [captain, stranger] = [appOf('captain'), appOf('owner')]
  expect((await captain<Match>('GET', today)).squads.away).toHaveLength(6)
  const seen = await stranger<Match>('GET', today)
  expect(seen).toMatchObject({ mySide: null, canManage: false, squads: { home: [], away: [] } })
  expect((await stranger<Team>('GET', rovers)).members).toEqual([])
  const eagles = await stranger<Team>('GET', `/teams/${teamId('eagles')}`)
  expect(eagles.members).toHaveLength(6)
})

test('the next match comes before one that nobody played', async () => {
  const { appOf, world, pass } = openSandbox()
  const upcoming = () => appOf('captain')<Match[]>('GET', '/matches/upcoming')
  const [missed, next] = await upcoming()
  expect(missed?.id).toBe(idOf('match:today'))
  pass(Date.parse(next!.scheduledAt) - HOUR_MS - world.now())
  expect((await upcoming())[0]?.id).toBe(next?.id)
})
