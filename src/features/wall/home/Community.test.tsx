import type { Post } from '@/core/api/records/post'
import { kes } from '@/rules'
import { idOf } from '@sandbox/ids'
import { answerPrompt } from '@sandbox/payments/payers'
import { followedBy, setFollow } from '@sandbox/people/relations'
import { personId, type Role } from '@sandbox/people/seed'
import { askForShare } from '@sandbox/teams/shares'
import { appWith } from '@sandbox/testClient'
import { allPosts, removePost } from '@sandbox/wall/posts'
import {
  createSandbox,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'

import { Community } from './Community'

const routes = {
  teams: Community,
  'team/[id]': standIn('Team'),
  'post/[id]': standIn('Post'),
  'match/[id]': standIn('Match'),
}

const open = async (as: Role, sandbox = createSandbox()) => {
  await openApp('/teams', { routes, sandbox, as })
  const post = (by: Role, content: string) =>
    appWith(sandbox, sandbox.world.people.get(personId(by))!)<Post>('POST', '/wall/posts', {
      content,
    })
  return { sandbox, post }
}

test('new posts of others are announced, and come when somebody wants them', async () => {
  const { post } = await open('renter')
  await see('⚽ MATCH DAY')
  await see(/New lights at Mpaka Road/)
  await post('latecomer', 'Anybody for tennis?')
  await pass(31_000)
  expect(screen.queryByText('Anybody for tennis?')).toBeNull()
  await press('Show 1 new posts')
  await see('Anybody for tennis?')
  expect(screen.queryByText(/new post/)).toBeNull()
})

test('an invitation is taken up once, also when the first answer got lost', async () => {
  await open('newcomer')
  await see('Victor Barasa invited you as player')
  loseAnswers(/accept$/)
  await press('Join team')
  await see('YOUR TEAMS')
  expect(screen.queryByText(/invited you/)).toBeNull()
})

test('declining an invitation leads nowhere', async () => {
  await open('newcomer')
  await see('Victor Barasa invited you as player')
  await press('Decline')
  await waitFor(() => expect(screen.queryByText(/invited you/)).toBeNull())
  expect(screen.queryByText('Team')).toBeNull()
})

test('a share that is paid on the first prompt is no longer asked for', async () => {
  const sandbox = createSandbox()
  const { world } = sandbox
  world.controls.promptsWait = true
  const booking = world.bookings.get(idOf('booking:return-leg'))!
  askForShare(sandbox, booking, {
    of: 'squad',
    name: 'Juma Hamisi',
    amount: kes(600),
    personId: personId('striker'),
    payeeId: personId('captain'),
  })
  await open('striker', sandbox)
  await see('KES 600 to Victor Barasa')
  answerPrompt(world, world.prompts[0]!, 'paid')
  await pass(16_000)
  await see(/^✅ Your share for .* is settled$/)
  expect(screen.queryByText(/^Pay KES/)).toBeNull()
})

test('a wrong PIN for a share is named, and it can be paid again at once', async () => {
  const sandbox = createSandbox()
  const { world } = sandbox
  world.controls.promptsWait = true
  const booking = world.bookings.get(idOf('booking:return-leg'))!
  askForShare(sandbox, booking, {
    of: 'squad',
    name: 'Juma Hamisi',
    amount: kes(600),
    personId: personId('striker'),
    payeeId: personId('captain'),
  })
  answerPrompt(world, world.prompts[0]!, 'cancelled')
  await open('striker', sandbox)
  await press('Pay KES 600 with M-Pesa')
  await see(/^Check .* for the M-Pesa prompt\.$/)
  answerPrompt(world, world.prompts.at(-1)!, 'wrong_pin')
  await pass(4_000)
  await see(/Wrong M-Pesa PIN — try again\.$/)
  await press('Pay KES 600 with M-Pesa')
  expect(screen.queryByText(/Wrong M-Pesa PIN/)).toBeNull()
  answerPrompt(world, world.prompts.at(-1)!, 'paid')
  await pass(4_000)
  await see(/^✅ Your share for .* is settled$/)
})

test('who follows nobody is told how, and who does sees them alone', async () => {
  const sandbox = createSandbox()
  await open('newcomer', sandbox)
  await pressTab('Following')
  await see(/^Follow players and teams/)
  screen.unmount()

  setFollow(sandbox.world, personId('newcomer'), { kind: 'user', id: personId('captain') }, true)
  await open('newcomer', sandbox)
  await pressTab('Following')
  await see(/What a second half/)
  expect(screen.queryByText(/New lights/)).toBeNull()
})

test('those whom somebody has played with can be followed one after the other', async () => {
  const sandbox = createSandbox()
  const { world } = sandbox
  const me = personId('staff')
  for (const whom of followedBy(world, me)) setFollow(world, me, whom, false)
  for (const { id, authorId } of allPosts(world)) if (authorId === me) removePost(world, id)
  await open('staff', sandbox)
  await pressTab('Following')
  await press('Follow Grace Moraa')
  loseConnection()
  await press('Follow Esther Chebet')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Follow Esther Chebet')
  expect(await button('Following Grace Moraa')).toBeDisabled()
  await pressTab('Following')
  expect(await screen.findAllByRole('button', { name: 'Open Grace Moraa' })).not.toHaveLength(0)
  expect(screen.queryByText('People you’ve played with')).toBeNull()
})

const pressTab = async (name: string) => {
  fireEvent.press(await screen.findByRole('tab', { name }))
}
