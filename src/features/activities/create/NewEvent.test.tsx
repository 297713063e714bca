import { activitiesOf } from '@sandbox/activities/store'
import { personId } from '@sandbox/people/seed'
import { fireEvent, openApp, screen } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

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
