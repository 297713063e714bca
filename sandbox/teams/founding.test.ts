import type { Team } from '@/core/api/records/team'
import { DAY_MS } from '@/rules'

import { openSandbox } from '../testClient'
import { teamId } from './seed'

const LIONS = {
  name: ' Red Lions ',
  handle: '@Red_Lions',
  sport: 'football',
  format: '7-a-side',
  visibility: 'private',
}

test('whoever founds a team is its captain, and has its handle alone', async () => {
  const { appOf } = openSandbox()
  const [renter, rival] = [appOf('renter'), appOf('rival')]
  const isFree = (handle: string) => rival('GET', `/teams/handle-available?handle=${handle}`)

  expect(await isFree('red_lions')).toEqual({ available: true })
  const team = await renter<Team>('POST', '/teams', LIONS)
  expect(team).toMatchObject({ name: 'Red Lions', handle: 'red_lions', myRole: 'captain' })
  expect(team).toMatchObject({ seatsUsed: 1, homeArea: null, requests: [] })
  expect(await isFree('Red_Lions')).toEqual({ available: false })

  // Of another team, a person and a company.
  for (const handle of ['red_lions', 'asha_w', 'mwamba_freight']) {
    await expect(rival('POST', '/teams', { ...LIONS, handle })).rejects.toThrow('HANDLE_TAKEN')
  }
  const wrong = [
    [{ handle: '12' }, 'INVALID_HANDLE'],
    [{ sport: 'chess' }, 'INVALID_SPORT'],
    [{ format: '3x3' }, 'INVALID_FORMAT'],
    [{ name: 'R' }, 'VALIDATION_FAILED'],
  ] as const
  for (const [part, code] of wrong) {
    await expect(
      rival('POST', '/teams', { ...LIONS, handle: 'eagles_ke', ...part }),
    ).rejects.toThrow(code)
  }
})

test('an earlier handle still leads to the team, and the next change waits for two weeks', async () => {
  const { appOf, pass } = openSandbox()
  const [renter, rival] = [appOf('renter'), appOf('rival')]
  const { id } = await renter<Team>('POST', '/teams', { ...LIONS, visibility: 'public' })
  const rename = (handle: string) => renter<Team>('PATCH', `/teams/${id}`, { handle })

  expect(await rename('lions_ke')).toMatchObject({
    handle: 'lions_ke',
    editLocks: { handle: { reason: expect.stringContaining('26 January') } },
  })
  for (const handle of ['red_lions', 'lions_ke']) {
    expect(await rival('GET', `/wall/handles/${handle}`)).toMatchObject({ kind: 'team', id })
  }
  await expect(rival('POST', '/teams', LIONS)).rejects.toThrow('HANDLE_TAKEN')

  await expect(rename('lions_254')).rejects.toThrow('HANDLE_CHANGED_RECENTLY')
  // The same once more is no change: its answer may have got lost.
  await rename('lions_ke')
  pass(14 * DAY_MS)
  expect(await rename('red_lions')).toMatchObject({ handle: 'red_lions' })
})

test('managers change what a team says of itself; its results keep its sport', async () => {
  const { appOf } = openSandbox()
  const [captain, keeper] = [appOf('captain'), appOf('keeper')]
  const path = `/teams/${teamId('rovers')}`
  await expect(keeper('PATCH', path, { name: 'Rovers' })).rejects.toThrow('NOT_TEAM_MANAGER')
  expect((await keeper<Team>('GET', path)).editLocks).toBeUndefined()

  const basketball = { sport: 'basketball', format: '3x3' }
  await expect(captain('PATCH', path, basketball)).rejects.toThrow('TEAM_HAS_RESULTS')
  expect(await captain('PATCH', path, { format: '7-a-side', home_area: null })).toMatchObject({
    name: 'Mpaka Rovers',
    sport: 'football',
    format: '7-a-side',
    homeArea: null,
    editLocks: { sport: { reason: expect.any(String) } },
  })
})
