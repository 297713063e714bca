import { MINUTE_MS } from '@/rules'
import { activitiesOf } from '@sandbox/activities/store'
import { personId } from '@sandbox/people/seed'
import { tuesdayAt } from '@sandbox/testClient'
import { fireEvent, openApp, screen } from '@test/openApp'
import { button, normalizer, pass, press, see, standIn } from '@test/person'

import { NewEvent } from './NewEvent'

const routes = { 'event/new': NewEvent, 'adventure/[id]': standIn('Its page') }

const type = async (label: string, text: string, nth = 0) =>
  fireEvent.changeText((await screen.findAllByLabelText(label))[nth]!, text)

test('an online night with VIP tickets and a cause is published, and waits for ZUVO’s yes', async () => {
  const { sandbox } = await openApp('/event/new', { routes, as: 'captain' })
  await type('Title', 'Lights for Kibwezi')
  await type('Description', 'Songs and stories for a school without power.')
  await press('🌐 Online')
  await see('Ticket holders get the online link in their ticket.')
  expect(screen.queryByText(/^Cancellation policy/)).toBeNull()
  await type('Price (KES)', '2,500', 1)
  await see('Cancellation policy (for paid tickets)')
  await see(/^Selling tickets or taking contributions needs a verified ID/)

  await type('How many people can come', '100')
  expect(await button('Publish event')).toBeDisabled()
  await type('How many', '80', 0)
  fireEvent.press(screen.getByRole('switch', { name: /Accept contributions/ }))
  await type('Goal (KES, optional)', '400000')
  await press('Publish event')
  await see('Its page')

  const own = [...activitiesOf(sandbox.world).activities.values()].filter(
    ({ hostId }) => hostId === personId('captain'),
  )
  expect(own).toMatchObject([
    {
      kind: 'event',
      attendance: 'online',
      status: 'active',
      tiers: [
        { name: 'Regular', priceCents: 0, capacity: 80 },
        { name: 'VIP', priceCents: 250_000, capacity: 20 },
      ],
      cause: { open: true, goalCents: 40_000_000, review: 'pending' },
    },
  ])
})

test('an event is published for the date that the form said, though it was open overnight', async () => {
  jest.useFakeTimers({ now: tuesdayAt('18:00') })
  const { sandbox } = await openApp('/event/new', { routes, as: 'captain' })
  await type('Title', 'Lights for Kibwezi')
  await type('Description', 'Songs and stories for a school without power.')
  await press('🌐 Online')
  await press('In a week')
  await see('Tue, 19 Jan at 18:00')
  jest.setSystemTime(tuesdayAt('08:00', 1))
  await pass(MINUTE_MS)
  await see('Tue, 19 Jan at 18:00')
  expect(await button('In 6 days')).toBeSelected()
  await press('Publish event')
  await see('Its page')
  const dates = [...activitiesOf(sandbox.world).dates.values()].map(({ startAt }) => startAt)
  expect(dates).toContain(tuesdayAt('18:00', 7))
})

test('a form that was left until its date was over asks for another one', async () => {
  jest.useFakeTimers({ now: tuesdayAt('18:00') })
  await openApp('/event/new', { routes, as: 'captain' })
  await type('Title', 'Lights for Kibwezi')
  await type('Description', 'Songs and stories for a school without power.')
  await press('🌐 Online')
  await press('In a week')
  jest.setSystemTime(tuesdayAt('09:00', 8))
  await pass(MINUTE_MS)
  // Where it was chosen, and above the button.
  const gone = screen.getAllByText(/Tue, 19 Jan, 18:00 has passed\. Pick another/, { normalizer })
  expect(gone).toHaveLength(2)
  expect(await button('Publish event')).toBeDisabled()
  await press('In a week')
  await see('Wed, 27 Jan at 18:00')
  expect(await button('Publish event')).toBeEnabled()
})
