import type { Match } from '@/core/api/records/match'
import type { ScoreSummary } from '@/core/api/records/score'
import { DAY_MS, encodeMatchQr } from '@/rules'

import { idOf } from '../ids'
import type { Role } from '../people/seed'
import { openSandbox } from '../testClient'
import { matchWith } from './matches'

const ID = idOf('match:today')

test.each<{ voter: Role; gains: number }>([
  { voter: 'rival', gains: 3 },
  { voter: 'captain', gains: 0 },
])('a best player whom only the $voter voted for gains $gains', async ({ voter, gains }) => {
  const { appOf, pass, world } = openSandbox()
  const post = (role: Role, path: string, body?: object) =>
    appOf(role)('POST', `/matches/${ID}/${path}`, body)
  const { squads } = await appOf('captain')<Match>('GET', `/matches/${ID}`)
  const qr = encodeMatchQr(ID, matchWith(world, ID)?.secret ?? '', world.now())
  for (const role of ['captain', 'striker', 'rival'] as const) await post(role, 'checkin', { qr })
  await post('captain', 'kick-off')
  await post('captain', 'end')
  const juma = squads.home.find(({ handle }) => handle === 'juma_nine')
  await post(voter, 'mvp-vote', { member_id: juma?.memberId })

  for (let days = 0; days < 2; days++) pass(DAY_MS)
  const { history } = await appOf('striker')<ScoreSummary>('GET', '/scores/me')
  const praise = history.filter(({ reason }) => reason === 'Best player, say the opponents')
  expect(praise.reduce((sum, { points }) => sum + points, 0)).toBe(gains)
})
