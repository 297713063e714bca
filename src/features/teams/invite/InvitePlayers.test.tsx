import { refresh } from '@/core/cache/refresh'
import { personId } from '@sandbox/people/seed'
import { teamId } from '@sandbox/teams/seed'
import { openInvites, teamWith } from '@sandbox/teams/teams'
import { appWith } from '@sandbox/testClient'
import {
  act,
  cutDuring,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, press, see } from '@test/person'
import { loseSent } from '@test/sandboxConnection'

import { InvitePlayers } from './InvitePlayers'

const ROVERS = teamId('rovers')

const type = async (text: string) => {
  const field = await screen.findByLabelText('Phone number or @handle')
  await act(async () => fireEvent.changeText(field, text))
}

const spots = () =>
  Number(/(\d+)\sspots/.exec(String(screen.getByText(/spots left/).props.children))?.[1])

async function opened() {
  const routes = { 'team/invite': InvitePlayers }
  const { sandbox, queryClient } = await openApp(`/team/invite?teamId=${ROVERS}`, {
    routes,
    as: 'captain',
  })
  const invited = () => openInvites(sandbox.world, teamWith(sandbox.world, ROVERS)!)
  await see(/^We’ll text them a link. Invites last 7 days · \d+ spots left.$/)
  const news = () => act(() => refresh(queryClient, 'team', ROVERS))
  return { sandbox, before: invited().length, invited, news }
}

test('people are invited one after another, and each takes one place', async () => {
  const { before, invited } = await opened()
  const atFirst = spots()
  const send = await button('Send invite')
  for (const text of ['0712', '@ab']) {
    await type(text)
    expect(send).toBeDisabled()
  }
  await type('0812 345 678')
  await see('Enter a valid Kenyan mobile number.')
  expect(send).toBeDisabled()

  await press('Sub')
  await type('0799 345 678')
  await press('Send invite')
  await see('✓ +254 7** *** 678 · Sub')
  expect(screen.getByLabelText('Phone number or @handle')).toHaveProp('value', '')
  await type('@kevo_m')
  await press('Send invite')
  await see('✓ Kevin Mutua · Sub')
  await see(new RegExp(`${atFirst - 2} spots left`))
  expect(invited()).toHaveLength(before + 2)
})

test('whoever declines frees their place', async () => {
  const { sandbox, invited, news } = await opened()
  const atFirst = spots()
  await type('0711 222 333')
  await press('Send invite')
  await see('✓ +254 7** *** 333 · Player')
  await waitFor(() => expect(spots()).toBe(atFirst - 1))
  const team = teamWith(sandbox.world, ROVERS)!
  team.members = team.members.filter((member) => member !== invited().at(-1))
  await news()
  await waitFor(() => expect(spots()).toBe(atFirst))
})

test('an invitation whose answer got lost counts as sent, and a refused one stays to be corrected', async () => {
  const { before, invited } = await opened()
  await type('@nobody_here')
  await press('Send invite')
  await see(/Nobody on ZUVO has that @handle/)
  expect(screen.getByLabelText('Phone number or @handle')).toHaveProp('value', '@nobody_here')

  loseAnswers(/invites$/, 'POST')
  await type('+254 799 345 678')
  await press('Send invite')
  await see('✓ +254 7** *** 678 · Player')
  expect(invited()).toHaveLength(before + 1)
})

test.each([
  ['has declined meanwhile is invited again', true, 2],
  ['hasn’t answered is invited once', false, 1],
])('after a lost answer, whoever %s', async (_, isDeclined, times) => {
  const { sandbox, invited } = await opened()
  const texts = () => sandbox.world.sent.filter(({ kind }) => kind === 'sms').length
  await type('@kevo_m')
  cutDuring(/invites$/)
  await press('Send invite')
  await see(/No connection/)
  useSandbox(sandbox)
  if (isDeclined) {
    const kevin = sandbox.world.people.get(personId('latecomer'))!
    await appWith(sandbox, kevin)('POST', `/teams/invites/${invited().at(-1)?.id}/decline`)
  }
  await press('Send invite')
  await see('✓ Kevin Mutua · Player')
  expect(texts()).toBe(times)
})

test('an older invitation isn’t taken for one that never arrived', async () => {
  const { sandbox, invited } = await opened()
  await type('@kevo_m')
  await press('Send invite')
  await see('✓ Kevin Mutua · Player')
  await press('Sub')
  await type('@kevo_m')
  loseSent(/invites$/)
  await press('Send invite')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Send invite')
  await see(/^⚠️ /)
  expect(invited().at(-1)?.role).toBe('player')
})
