import type { MyTeams, Team, TeamMember } from '@/core/api/records/team'
import { DAY_MS, maskPhone } from '@/rules'

import { openSandbox } from '../testClient'
import { teamId } from './seed'

const PATH = `/teams/${teamId('rovers')}`

function openTeam() {
  const sandbox = openSandbox()
  const captain = sandbox.appOf('captain')
  const squad = async () => (await captain<Team>('GET', PATH)).members
  const placeOf = async (name: string) =>
    (await squad()).find((member) => member.name === name) ?? ({ id: name } as TeamMember)
  const invite = (whom: object, role = 'player') =>
    captain<TeamMember>('POST', `${PATH}/invites`, { ...whom, role })
  return { ...sandbox, captain, squad, placeOf, invite }
}

test('an invitation by phone tells nobody whose number it is, and reaches its owner', async () => {
  const { appOf, personOf, invite, world, pass, squad } = openTeam()
  const { phone } = personOf('manager')
  const typed = phone.replace('+254', '0')
  const invited = await invite({ phone: typed })
  expect(invited).toMatchObject({ name: maskPhone(phone), status: 'invited', isUser: true })
  expect(invited.handle).toBeUndefined()
  const told = world.sent.filter(({ to }) => to === phone)
  expect(told).toMatchObject([
    { kind: 'sms', link: expect.stringMatching(/\/t\/mpaka_rovers$/) },
    { kind: 'push', route: `/team/${teamId('rovers')}` },
  ])
  await expect(invite({ phone: typed })).rejects.toThrow('ALREADY_MEMBER')
  await expect(invite({ phone: '0712' })).rejects.toThrow('INVALID_PHONE')

  // After a week it has lapsed, and the next one takes its place.
  pass(7 * DAY_MS)
  const again = await invite({ phone: typed }, 'substitute')
  expect((await squad()).filter(({ name }) => name === maskPhone(phone))).toHaveLength(1)
  const manager = appOf('manager')
  expect((await manager<MyTeams>('GET', '/teams')).invites).toMatchObject([{ memberId: again.id }])
  await manager('POST', `/teams/invites/${again.id}/accept`)
  expect(await squad()).toContainEqual(
    expect.objectContaining({ name: 'Joseph Maina', role: 'substitute', status: 'active' }),
  )
})

test('a handle has to be somebody’s, and only the captain asks for a vice-captain', async () => {
  const { appOf, captain, invite, placeOf } = openTeam()
  expect(await invite({ handle: '@Kevo_M' }, 'vice_captain')).toMatchObject({ handle: 'kevo_m' })
  await expect(invite({ handle: 'juma_nine' })).rejects.toThrow('ALREADY_MEMBER')
  for (const handle of ['nobody_here', 'mwamba_freight']) {
    await expect(invite({ handle })).rejects.toThrow('USER_NOT_FOUND')
  }
  const juma = await placeOf('Juma Hamisi')
  await captain('PATCH', `${PATH}/members/${juma.id}`, { role: 'vice_captain' })
  const body = { handle: 'grace_moraa', role: 'vice_captain' }
  await expect(appOf('striker')('POST', `${PATH}/invites`, body)).rejects.toThrow('CAPTAIN_ONLY')
  await expect(appOf('keeper')('POST', `${PATH}/invites`, body)).rejects.toThrow('NOT_TEAM_MANAGER')
})

test('each shirt number is worn once, and people change their own', async () => {
  const { appOf, captain, placeOf } = openTeam()
  const [juma, linet] = [await placeOf('Juma Hamisi'), await placeOf('Linet Nekesa')]
  const striker = appOf('striker')
  const wears = (id: string, jersey_number: number | null) =>
    [`${PATH}/members/${id}`, { jersey_number, position: 'Left back' }] as const

  await expect(striker('PATCH', ...wears(linet.id, 77))).rejects.toThrow('NOT_TEAM_MANAGER')
  await expect(striker('PATCH', ...wears(juma.id, 1))).rejects.toThrow('JERSEY_TAKEN')
  await expect(striker('PATCH', ...wears(juma.id, 100))).rejects.toThrow('VALIDATION_FAILED')
  await striker('PATCH', ...wears(juma.id, 0))
  expect(await placeOf('Juma Hamisi')).toMatchObject({ jerseyNumber: 0, position: 'Left back' })
  await captain('PATCH', ...wears(linet.id, null))
  await captain('PATCH', ...wears(juma.id, 1))
})

test('the captaincy goes to somebody with an account, and leaves a vice-captain', async () => {
  const { appOf, captain, placeOf, squad } = openTeam()
  const give = async (name: string, role = 'captain') =>
    captain('PATCH', `${PATH}/members/${(await placeOf(name)).id}`, { role })
  const withoutAccount = (await squad()).find(
    ({ isUser, status }) => !isUser && status === 'active',
  )
  await expect(give(withoutAccount!.name)).rejects.toThrow('CAPTAIN_NEEDS_ACCOUNT')
  await expect(give('Victor Barasa', 'player')).rejects.toThrow('USE_CAPTAIN_TRANSFER')
  await give('Linet Nekesa')
  expect(await captain('GET', PATH)).toMatchObject({ myRole: 'vice_captain' })
  expect(await appOf('keeper')('GET', PATH)).toMatchObject({ myRole: 'captain' })
  await expect(give('Juma Hamisi')).rejects.toThrow('CAPTAIN_ONLY')
})
