import type { MyTeam, Team } from '@/core/api/records/team'

import { openSandbox } from '../testClient'

test('everybody in the team finds it, and themselves in it', async () => {
  const { appOf } = openSandbox()
  const [team] = (await appOf('captain')<{ teams: MyTeam[] }>('GET', '/teams')).teams
  expect(team?.myRole).toBe('captain')

  const { members, myMemberId } = await appOf('keeper')<Team>('GET', `/teams/${team?.id}`)
  expect(members.find(({ id }) => id === myMemberId)?.name).toBe('Linet Nekesa')
  expect(members.filter(({ isUser }) => !isUser).map(({ name }) => name)).toContain(
    'Baraka Odhiambo',
  )
  expect(await appOf('owner')('GET', '/teams')).toMatchObject({ teams: [] })
})
