/*
 * Plays a person who gives to a cause, on the real screen against a sandbox server whose world the
 * tests can change and look into. A test presses and types, then answers the latest payment prompt
 * itself, as paid or with a wrong PIN. Between these steps it may lose an answer or end the event,
 * to see that a gift is neither asked for twice nor thanked for wrongly.
 */
import { router } from 'expo-router'

import type { Adventure } from '@/core/api/records/activity'
import { kes } from '@/rules'
import { activityId } from '@sandbox/activities/named'
import { activitiesOf } from '@sandbox/activities/store'
import { answerPrompt } from '@sandbox/payments/payers'
import { openSandbox } from '@sandbox/testClient'
import { act, cutDuring, fireEvent, openApp, screen, useSandbox } from '@test/openApp'
import { pass, press, see, standIn } from '@test/person'
import { cutAnswers, slowDown } from '@test/sandboxConnection'

import { Contribute } from './Contribute'

const CAUSE = activityId('borehole')

beforeEach(() => void jest.useFakeTimers())
afterEach(() => void jest.useRealTimers())

test('a gift fails at first, then arrives, and its cause has it', async () => {
  const sandbox = openSandbox()
  await openApp(`/event/contribute?adventureId=${CAUSE}`, {
    sandbox,
    as: 'renter',
    routes: { 'event/contribute': Contribute },
  })
  await see('Give KES 1,000 with M-Pesa')
  // 49 is one shilling short, so the form shows the minimum; 2,500 with its comma is then read as
  // an amount.
  fireEvent.changeText(screen.getByLabelText('Or another amount (KES)'), '49')
  await see(/At least KES 50\.$/)
  fireEvent.changeText(screen.getByLabelText('Or another amount (KES)'), '2,500')
  fireEvent.changeText(screen.getByLabelText('Message (optional)'), 'Pamoja tutafika!')
  // The slowed request leaves time to see the form locked while it is under way.
  slowDown(/contribute$/, 300)
  await press('Give KES 2,500 with M-Pesa')
  expect(screen.getByLabelText('Or another amount (KES)')).toBeDisabled()
  await see('Pay KES 2,500')
  answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, 'wrong_pin')
  await pass(3000)
  await see(/Wrong M-Pesa PIN — try again/)
  await press('Try again')
  // The form was replaced by the waiting page in between, so this shows that what was typed
  // outlives it.
  expect(screen.getByLabelText('Message (optional)')).toHaveProp('value', 'Pamoja tutafika!')
  await press('Give KES 2,500 with M-Pesa')
  answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, 'paid')
  await pass(3000)
  await see('Thank you!')

  const { contributions } = await sandbox.appOf('captain')<Adventure>('GET', `/adventures/${CAUSE}`)
  // The try with the wrong PIN adds nothing: one contributor and 2,500 raised.
  expect(contributions).toMatchObject({ raisedCents: kes(2500), contributors: 1, percent: 0 })
  expect(contributions?.recent[0]).toMatchObject({ message: 'Pamoja tutafika!' })
})

test('a gift whose answer got lost is thanked for, not asked for again', async () => {
  const sandbox = openSandbox()
  await openApp(`/event/contribute?adventureId=${CAUSE}`, {
    sandbox,
    as: 'renter',
    routes: { 'event/contribute': Contribute },
  })
  cutAnswers(/contribute$/)
  await press('Give KES 1,000 with M-Pesa')
  await see(/No connection/)
  // The server made the prompt although its answer was lost, so it can still be paid.
  answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, 'paid')
  await press('Give KES 1,000 with M-Pesa')
  await see('Thank you!')
  // The second press must find the paid gift and not send a second prompt.
  expect(sandbox.world.prompts).toHaveLength(1)
})

test('as much can be given again, also after a gift whose answer got lost', async () => {
  const sandbox = openSandbox()
  sandbox.world.controls.promptsWait = true
  const address = `/event/contribute?adventureId=${CAUSE}` as const
  const routes = { 'event/contribute': Contribute, index: standIn('Elsewhere') }
  await openApp(address, { sandbox, as: 'renter', routes })
  cutDuring(/contribute$/)
  await press('Give KES 1,000 with M-Pesa')
  await see(/No connection/)
  // Leaving unmounts the form and with it the ref it held from the first press. Opened again, it
  // starts from the gift that has arrived and takes it as known.
  act(() => router.replace('/'))
  answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, 'paid')
  useSandbox(sandbox)
  act(() => router.replace(address))
  // Nobody is thanked for it in a form that they have only opened.
  await see(/Your gift of KES 1,000 has arrived/)
  await press('Give KES 1,000 with M-Pesa')
  await see('Pay KES 1,000')
  answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, 'paid')
  await pass(3000)
  await see('Thank you!')
  // One prompt for each of the two gifts, as the second was meant.
  expect(sandbox.world.prompts).toHaveLength(2)
})

test('whoever enters their PIN too late isn’t thanked, but told where the money is', async () => {
  const sandbox = openSandbox()
  sandbox.world.controls.promptsWait = true
  await openApp(`/event/contribute?adventureId=${CAUSE}`, {
    sandbox,
    as: 'renter',
    routes: { 'event/contribute': Contribute },
  })
  await press('Give KES 1,000 with M-Pesa')
  await see('Pay KES 1,000')
  const [date] = activitiesOf(sandbox.world).datesOf.get(CAUSE)!
  // The date ends while the prompt is still open, so the payment comes in after contributions have
  // closed.
  date!.endAt = sandbox.world.now()
  answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, 'paid')
  await pass(3000)
  await see('Your payment came too late')
  expect(screen.queryByText('Thank you!')).toBeNull()
  await press('OK')
  await press('Give KES 1,000 with M-Pesa')
  // These words stand in for the server's SESSION_CLOSED refusal.
  await see(/Contributions have closed\.$/)
})
