import type { Adventure } from '@/core/api/records/activity'
import { kes } from '@/rules'
import { activityId } from '@sandbox/activities/named'
import { activitiesOf } from '@sandbox/activities/store'
import { companyId } from '@sandbox/companies/seed'
import { personId } from '@sandbox/people/seed'
import { openSandbox } from '@sandbox/testClient'
import { openApp, screen } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { JoinAdventure } from './JoinAdventure'

const REFUSAL = 'Your family can’t pay for this one.'

test('a teen holds no place that their family doesn’t pay for', async () => {
  const sandbox = openSandbox()
  const id = activityId('sunrise-yoga')
  const { sessions } = await sandbox.appOf('teen')<Adventure>('GET', `/adventures/${id}`)
  const join = `/join?adventureId=${id}&sessionId=${sessions[0]?.id}`
  const member = sandbox.world.families.get(personId('teen'))!
  const open = () => openApp(join, { routes: { join: JoinAdventure }, sandbox, as: 'teen' })

  member.groups = ['classes']
  await open()
  await see('Say whom to call in an emergency.')
  expect(screen.queryByText(REFUSAL)).toBeNull()
  screen.unmount()

  member.groups = ['sports']
  await open()
  await see(REFUSAL)
})

test('nobody holds a place for a company that won’t pay that much', async () => {
  const sandbox = openSandbox()
  const id = activityId('sunrise-yoga')
  const { sessions } = await sandbox.appOf('booker')<Adventure>('GET', `/adventures/${id}`)
  sandbox.world.companies.get(companyId('freight'))!.bookingLimitCents = kes(500)
  const join = `/join?adventureId=${id}&sessionId=${sessions[0]?.id}`
  await openApp(join, { routes: { join: JoinAdventure }, sandbox, as: 'booker' })
  await press('🏢 Mwamba Freight')
  await see(/^This is more than your company lets you spend on one booking/)
  expect(await button(/^Charge Mwamba Freight/)).toBeDisabled()
})

test('a price that went up meanwhile is asked for, not taken', async () => {
  const sandbox = openSandbox()
  const id = activityId('founders-evening')
  const { sessions } = await sandbox.appOf('renter')<Adventure>('GET', `/adventures/${id}`)
  const join = `/join?adventureId=${id}&sessionId=${sessions[0]?.id}`
  const routes = { join: JoinAdventure, 'adventure/ticket/[id]': standIn('The ticket') }
  await openApp(join, { routes, sandbox, as: 'renter' })
  await see(/^KES 1,250 available — KES 700 goes towards your ticket/)
  activitiesOf(sandbox.world).activities.get(id)!.priceCents = kes(1200)
  await press('Hold 1 ticket & pay')
  await see('It costs KES 1,200 now.')
  expect(sandbox.personOf('renter').record.wallet_balance_cents).toBe(kes(1250))
  await press('Pay KES 1,200 from my wallet')
  await see('The ticket')
  expect(sandbox.personOf('renter').record.wallet_balance_cents).toBe(kes(50))
})
