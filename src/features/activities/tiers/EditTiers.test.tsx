import type { Adventure } from '@/core/api/records/activity'
import { activityId } from '@sandbox/activities/named'
import { activitiesOf } from '@sandbox/activities/store'
import { openSandbox } from '@sandbox/testClient'
import { fireEvent, openApp, screen, waitFor } from '@test/openApp'
import { press, see, standIn } from '@test/person'

import { EditTiers } from './EditTiers'

const EVENT = activityId('rooftop-night')
const routes = { 'event/tiers': EditTiers, 'adventure/[id]': standIn('Event') }

test('a host stops a type that has sold, and adds another in its place', async () => {
  const sandbox = openSandbox()
  const stored = activitiesOf(sandbox.world).activities.get(EVENT)!
  const app = sandbox.appOf('renter')
  const { sessions } = await app<Adventure>('GET', `/adventures/${EVENT}`)
  const vip = stored.tiers[1]!
  await app('POST', `/adventures/sessions/${sessions[0]?.id}/join`, { spots: 2, tier_id: vip.id })

  await openApp(`/event/tiers?adventureId=${EVENT}`, { routes, sandbox, as: 'activityHost' })
  await see('TICKET TYPE 2 · 2 SOLD')
  fireEvent.changeText(screen.getAllByLabelText('How many')[1]!, '1')
  await see(/2 already sold$/)
  await press('Stop selling')
  await press('+ Add a ticket type')
  await see('Give every ticket type a name.')
  fireEvent.changeText(screen.getAllByLabelText('Name')[2]!, 'Gold')
  fireEvent.changeText(screen.getAllByLabelText('How many')[2]!, '19')
  await press('Save ticket types')
  await see(/can add up to 118 at most: stopped ticket types have sold 2 of 120\.$/)
  fireEvent.changeText(screen.getAllByLabelText('How many')[2]!, '18')
  await press('Save ticket types')
  await see('Event')

  await waitFor(() =>
    expect(stored.tiers.map(({ name, active }) => [name, active])).toEqual([
      ['Regular', true],
      ['VIP', false],
      ['Gold', true],
    ]),
  )
})
