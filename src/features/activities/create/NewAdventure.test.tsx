import { keepForm } from '@/core/forms/keptForms'
import { activitiesOf } from '@sandbox/activities/store'
import { personId } from '@sandbox/people/seed'
import { tuesdayAt } from '@sandbox/testClient'
import { createSandbox, fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { NewAdventure } from './NewAdventure'

const routes = {
  'adventure/new': NewAdventure,
  'adventure/[id]': standIn('Its page'),
  kyc: standIn('ID check'),
}

const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

async function fillIn(as: 'captain' | 'newcomer', sandbox = createSandbox()) {
  await openApp('/adventure/new', { routes, sandbox, as })
  await see('Give it a title of at least 5 characters.')
  await type('Title', 'Longonot crater rim')
  await type('Description', 'Up by nine, around the rim, and down for lunch.')
  const coordinate = { latitude: -0.91, longitude: 36.45 }
  fireEvent(await screen.findByLabelText('Map'), 'press', { nativeEvent: { coordinate } })
  await see('📍 -0.9100, 36.4500')
  expect(await button('Publish adventure')).toBeDisabled()
  await type('Meeting point name', 'KWS gate')
  await type('Price per person (KES)', '1,500')
  await see(/^Attendees pay exactly KES 1,500. You get KES 1,395 per person/)
  const own = () =>
    [...activitiesOf(sandbox.world).activities.values()].filter(
      ({ hostId }) => hostId === personId(as),
    )
  return { sandbox, own }
}

test('a hike whose answer got lost is there once, and its page opens', async () => {
  const { sandbox, own } = await fillIn('captain')
  loseAnswers(/\/adventures$/)
  await press('Publish adventure')
  await see(/No connection/)
  expect(own()).toHaveLength(1)

  useSandbox(sandbox)
  await press('Publish adventure')
  await see('Its page')
  expect(own()).toMatchObject([{ priceCents: 150_000, status: 'active' }])
})

test('whoever has changed a hike that is published already is told, and can publish it anew', async () => {
  const { sandbox, own } = await fillIn('captain')
  loseAnswers(/\/adventures$/)
  await press('Publish adventure')
  await see(/No connection/)
  await type('Price per person (KES)', '2,500')
  useSandbox(sandbox)
  await press('Publish adventure')
  await see('Your first try got through')
  await press('OK')
  await see('Its page')
  expect(own()).toMatchObject([{ priceCents: 150_000 }])
  screen.unmount()

  await openApp('/adventure/new', { routes, sandbox, as: 'captain' })
  await see(/^Attendees pay exactly KES 2,500/)
  await press('Publish adventure')
  await see('Its page')
  expect(own().map(({ priceCents }) => priceCents)).toEqual([150_000, 250_000])
})

test('a hike that is free after all needs no ID, and isn’t said to', async () => {
  const { own } = await fillIn('newcomer')
  await press('Publish adventure')
  await see(/Verify your ID first/)
  await type('Price per person (KES)', '0')
  expect(screen.queryByText(/Verify your ID first/)).toBeNull()
  await press('Publish adventure')
  await see('Its page')
  expect(own()).toMatchObject([{ priceCents: 0 }])
})

test('whoever has to show an ID first finds the form as they left it, also after a restart', async () => {
  const { sandbox, own } = await fillIn('newcomer')
  await press('Publish adventure')
  await see(/Verify your ID first/)
  await press('Verify my ID →')
  await see('ID check')
  expect(own()).toHaveLength(0)
  screen.unmount()

  const { record } = sandbox.world.people.get(personId('newcomer'))!
  record.kyc_status = 'pending'
  await openApp('/adventure/new', { routes, sandbox, as: 'newcomer' })
  expect(await screen.findByDisplayValue('Longonot crater rim')).toBeOnTheScreen()
  await press('Publish adventure')
  await see(/Our team is checking your ID/)
  expect(screen.queryByText('Verify my ID →')).toBeNull()
  screen.unmount()

  record.kyc_status = 'verified'
  await openApp('/adventure/new', { routes, sandbox, as: 'newcomer' })
  await screen.findByDisplayValue('Longonot crater rim')
  await press('Publish adventure')
  await see('Its page')
  expect(own()).toHaveLength(1)
})

test('a draft that an earlier version has kept opens with the date that it meant', async () => {
  jest.useFakeTimers({ now: tuesdayAt('22:00') })
  await keepForm('adventure', { typed: { title: 'Longonot crater rim', daysAhead: 3 } })
  jest.setSystemTime(tuesdayAt('09:00', 1))
  await openApp('/adventure/new', { routes, as: 'captain' })
  expect(await screen.findByDisplayValue('Longonot crater rim')).toBeOnTheScreen()
  await see('Fri, 15 Jan at 06:30')
})
