import type { Team } from '@/core/api/records/team'
import { refresh } from '@/core/cache/refresh'
import { DAY_MS } from '@/rules'
import { type Role, personId } from '@sandbox/people/seed'
import { teamId } from '@sandbox/teams/seed'
import { newMember, teamWith } from '@sandbox/teams/teams'
import { appWith } from '@sandbox/testClient'
import {
  act,
  createSandbox,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { TeamHome } from './TeamHome'

const ROVERS = teamId('rovers')
const PATH = `/teams/${ROVERS}`
const routes = {
  'team/[id]': TeamHome,
  'team/member': standIn('Player'),
  teams: standIn('Community'),
}

async function open(as: Role, sandbox = createSandbox()) {
  const { queryClient } = await openApp(`/team/${ROVERS}`, { routes, sandbox, as })
  const appOf = (role: Role) => appWith(sandbox, sandbox.world.people.get(personId(role))!)
  const team = teamWith(sandbox.world, ROVERS)!
  /** What others have done reaches the open page. */
  const hear = () => act(() => refresh(queryClient, 'team', ROVERS))
  return { sandbox, appOf, team, hear }
}

const ask = (app: ReturnType<typeof appWith>) =>
  app('POST', `${PATH}/polls`, {
    title: 'Tuesday five',
    event_at: new Date(Date.now() + DAY_MS).toISOString(),
  })

test('somebody asks to join, also when the answer gets lost, and thinks again', async () => {
  const { team } = await open('manager')
  await see('Only members can see this squad.')
  expect(screen.queryByText('Who’s in?')).toBeNull()
  loseAnswers(/join-requests$/)
  await press('🙋 Ask to join')
  await see('⏳ REQUEST SENT')
  expect(screen.queryByText(/No connection/)).toBeNull()
  await press('Withdraw request')
  await see('Want to play for Mpaka Rovers?')
  expect(team.requests.size).toBe(0)
})

test('whoever was taken out can’t ask, and reads no more of it once they are invited', async () => {
  const sandbox = createSandbox()
  const captain = appWith(sandbox, sandbox.world.people.get(personId('captain'))!)
  const { members } = await captain<Team>('GET', PATH)
  const juma = members.find(({ handle }) => handle === 'juma_nine')
  await captain('DELETE', `${PATH}/members/${juma?.id}`)
  const { hear } = await open('striker', sandbox)
  await press('🙋 Ask to join')
  await see(/^⚠️ You were removed from this team/)
  await captain('POST', `${PATH}/invites`, { handle: 'juma_nine', role: 'player' })
  await hear()
  await see('YOU’RE INVITED')
  expect(screen.queryByText(/You were removed/)).toBeNull()
  await press('Join team')
  await see('💬 Team chat')
})

test('whoever is invited joins here, also when the first answer gets lost', async () => {
  const { sandbox } = await open('newcomer')
  await see('YOU’RE INVITED')
  expect(screen.queryByText('🙋 Ask to join')).toBeNull()
  loseAnswers(/accept$/)
  await press('Join team')
  useSandbox(sandbox)
  await pass(1000)
  await see('💬 Team chat')
  expect(screen.queryByText('YOU’RE INVITED')).toBeNull()
})

test('a captain takes in whoever asks, as long as there is room, also when the answer gets lost', async () => {
  const sandbox = createSandbox()
  const team = teamWith(sandbox.world, ROVERS)!
  const joseph = appWith(sandbox, sandbox.world.people.get(personId('manager'))!)
  await joseph('POST', `${PATH}/join-requests`, { note: 'Left back' })
  const others = Array.from({ length: 40 }, (_, nth) => newMember({ name: `Player ${nth}` }))
  team.members.push(...others)
  await open('captain', sandbox)
  await see('Join requests · 1')
  await see('“Left back”')
  await see('Squad full — remove someone or cancel an invite to approve.')
  expect(await button('Approve Joseph Maina')).toBeDisabled()
  screen.unmount()

  team.members = team.members.filter((one) => !others.includes(one))
  await open('captain', sandbox)
  loseAnswers(/approve$/)
  await press('Approve Joseph Maina')
  expect(await button('Joseph Maina')).toBeOnTheScreen()
  expect(screen.queryByText(/Join requests|No connection/)).toBeNull()
})

test('an answer shows at once, and is taken back when it didn’t arrive', async () => {
  const sandbox = createSandbox()
  teamWith(sandbox.world, ROVERS)!.polls = []
  await ask(appWith(sandbox, sandbox.world.people.get(personId('captain'))!))
  const { appOf } = await open('striker', sandbox)
  await see('Need 5 more for 5-a-side')
  await press('✅ In')
  await see('1 in')
  await appOf('keeper')(
    'POST',
    `${PATH}/polls/${teamWith(sandbox.world, ROVERS)?.polls[0]?.id}/respond`,
    {
      response: 'maybe',
    },
  )
  await press(/See who/)
  await see('✅ In  #9 Juma Hamisi')

  loseConnection()
  await press('❌ Out')
  await see(/No connection/)
  expect(await button('✅ In')).toBeSelected()
  expect(await button('❌ Out')).not.toBeSelected()
})

test('a player leaves once, also when the answer gets lost', async () => {
  const { team } = await open('striker')
  expect(screen.queryByText('Delete team')).toBeNull()
  loseAnswers(/members/)
  await press('Leave team')
  await press('Leave')
  await see('Community')
  expect(team.members.some(({ personId: id }) => id === personId('striker'))).toBe(false)
})

test('a captain is told why the team can’t go', async () => {
  await open('captain')
  await press('Delete team')
  await press('Delete team')
  await see(/match that isn’t finished/)
})
