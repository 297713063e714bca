import type { Match } from '@/core/api/records/match'
import type { Team } from '@/core/api/records/team'

import { idOf } from '../ids'
import { teamId } from '../teams/seed'
import { openSandbox } from '../testClient'

const rovers = `/teams/${teamId('rovers')}`
const today = `/matches/${idOf('match:today')}`

test('what a team and its players have to show follows from their matches', async () => {
  const { appOf } = openSandbox()
  const team = await appOf('captain')<Team>('GET', rovers)
  expect(team.record).toEqual({
    ...{ played: 2, won: 1, drawn: 1, lost: 0 },
    ...{ goalsFor: 4, goalsAgainst: 3 },
  })
  const striker = team.members.find(({ handle }) => handle === 'juma_nine')
  expect(striker?.stats).toEqual({
    ...{ apps: 2, goals: 2, assists: 1, mvps: 1 },
    ...{ yellows: 0, reds: 0 },
  })
  const hurt = team.members.filter(({ injuredUntil }) => injuredUntil)
  expect(hurt.map(({ name }) => name)).toEqual(['Timothy Wekesa'])
})

test('an onlooker gets a match without its squads, and a team’s squad only if it is public', async () => {
  const { appOf } = openSandbox()
  const [captain, stranger] = [appOf('captain'), appOf('owner')]
  expect((await captain<Match>('GET', today)).squads.away).toHaveLength(3)
  const seen = await stranger<Match>('GET', today)
  expect(seen).toMatchObject({ mySide: null, canManage: false, squads: { home: [], away: [] } })
  expect((await stranger<Team>('GET', rovers)).members).toEqual([])
  const eagles = await stranger<Team>('GET', `/teams/${teamId('eagles')}`)
  expect(eagles.members).toHaveLength(3)
})
