import type { Adventure } from '@/core/api/records/activity'
import { isToldOnScreen } from '@/core/realtime/toldOnScreen'
import { kes } from '@/rules'
import { activityId } from '@sandbox/activities/named'
import type { StoredTier } from '@sandbox/activities/records'
import { activitiesOf } from '@sandbox/activities/store'
import { companyId } from '@sandbox/companies/seed'
import { openSandbox, termsOfTeen } from '@sandbox/testClient'
import { openApp, screen } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { JoinAdventure } from './JoinAdventure'

const REFUSAL = 'Your family can’t pay for this one.'

test('a teen holds no place that their family doesn’t pay for', async () => {
  const sandbox = openSandbox()
  const id = activityId('sunrise-yoga')
  const { sessions } = await sandbox.appOf('teen')<Adventure>('GET', `/adventures/${id}`)
  const join = `/join?adventureId=${id}&sessionId=${sessions[0]?.id}`
  const member = termsOfTeen(sandbox.world)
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

test('whoever finds a place instead of the waitlist is asked before they pay', async () => {
  const sandbox = openSandbox()
  const id = activityId('founders-evening')
  const activity = activitiesOf(sandbox.world).activities.get(id)!
  const { sessions } = await sandbox.appOf('renter')<Adventure>('GET', `/adventures/${id}`)
  const { id: dateId, going = 0 } = sessions[0] ?? {}
  const join = `/join?adventureId=${id}&sessionId=${dateId}`
  const routes = { join: JoinAdventure, 'adventure/ticket/[id]': standIn('The ticket') }
  await openApp(join, { routes, sandbox, as: 'renter' })
  await press('One more')
  await button('Hold 2 tickets & pay')
  activity.capacity = going + 1
  await press('Hold 2 tickets & pay')
  await button('Join the waitlist')

  // There is room for one, and in the end for both.
  await press('One less')
  await button('Hold 1 ticket & pay')
  await press('One more')
  activity.capacity = going + 2
  await press('Join the waitlist')
  await see('There is room after all. It’s yours once you pay.')
  expect(sandbox.personOf('renter').record.wallet_balance_cents).toBe(kes(1250))
})

describe('with two types of tickets, one for each day of a festival', () => {
  const id = activityId('rooftop-night')
  const routes = { join: JoinAdventure, 'adventure/ticket/[id]': standIn('The ticket') }

  async function openFestival() {
    const sandbox = openSandbox()
    const { tiers } = activitiesOf(sandbox.world).activities.get(id)!
    const [saturday, sunday] = tiers as [StoredTier, StoredTier]
    Object.assign(saturday, { name: 'Saturday' })
    Object.assign(sunday, { name: 'Sunday' })
    sandbox.personOf('renter').record.wallet_balance_cents = 0
    sandbox.world.controls.promptsWait = true
    const app = sandbox.appOf('renter')
    const { sessions } = await app<Adventure>('GET', `/adventures/${id}`)
    const dateId = sessions[0]?.id
    const takeSaturday = () =>
      app<{ id: string }>('POST', `/adventures/sessions/${dateId}/join`, {
        spots: 1,
        tier_id: saturday.id,
      })
    const open = ({ id: tierId }: StoredTier) =>
      openApp(`/join?adventureId=${id}&sessionId=${dateId}&tierId=${tierId}`, {
        routes,
        sandbox,
        as: 'renter',
      })
    return { sandbox, saturday, sunday, takeSaturday, open }
  }

  test('nobody is asked to pay for another ticket than the one they want', async () => {
    const { sandbox, sunday, takeSaturday, open } = await openFestival()
    await takeSaturday()
    await open(sunday)
    await press('Hold 1 ticket & pay')
    await see(/You already have a ticket for this date\.$/)
    expect(sandbox.world.prompts).toEqual([])
    await press('See it: 1 Saturday ticket')
    await see('The ticket')
  })

  test('the same ticket, held when an answer got lost, is paid; another number isn’t', async () => {
    const { sandbox, saturday, takeSaturday, open } = await openFestival()
    await takeSaturday()
    await open(saturday)
    await press('One more')
    await press('Hold 2 tickets & pay')
    await button('See it: 1 Saturday ticket')
    await press('One less')
    await press('Hold 1 ticket & pay')
    await see('Pay KES 1,000')
    expect(sandbox.world.prompts).toMatchObject([{ amountCents: kes(1000) }])
  })

  test('of a ticket that the wallet has paid in part, only the rest is asked for', async () => {
    const { sandbox, saturday, takeSaturday, open } = await openFestival()
    const { id: ticketId } = await takeSaturday()
    sandbox.personOf('renter').record.wallet_balance_cents = kes(400)
    await sandbox.appOf('renter')('POST', `/adventures/tickets/${ticketId}/pay-wallet`)
    await open(saturday)
    await press('Hold 1 ticket & pay')
    await see(/^Check your phone — .* KES 600\.$/)
    expect(sandbox.world.prompts).toMatchObject([{ amountCents: kes(600) }])
    // The ticket itself comes up next, and no push over it that says the same.
    expect(isToldOnScreen(`/adventure/ticket/${ticketId}`)).toBe(true)
  })

  test('a type that has just sold out promises no waitlist', async () => {
    const { sunday, open } = await openFestival()
    await open(sunday)
    await button('Hold 1 ticket & pay')
    sunday.capacity = 0
    await press('Hold 1 ticket & pay')
    await see(/There aren’t that many Sunday tickets left\.$/)
    await see('Sunday tickets are sold out for this date.')
    expect(screen.queryByText(/waitlist/)).toBeNull()
  })
})
