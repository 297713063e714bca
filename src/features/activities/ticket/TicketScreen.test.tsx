import type { Adventure } from '@/core/api/records/activity'
import type { AdventureTicket } from '@/core/api/records/ticket'
import { kes } from '@/rules'
import { activityId, dateId } from '@sandbox/activities/named'
import { activitiesOf } from '@sandbox/activities/store'
import { companyId } from '@sandbox/companies/seed'
import { openSandbox, tuesdayAt } from '@sandbox/testClient'
import { fireEvent, openApp, screen } from '@test/openApp'
import { press, see } from '@test/person'

import { TicketScreen } from './TicketScreen'

const CONCERT = 'rooftop-night'

beforeEach(() => void jest.useFakeTimers({ now: tuesdayAt('10:00') }))
afterEach(() => void jest.useRealTimers())

/** Somebody at a company has a place at a concert, which is still to be paid. */
async function hold() {
  const sandbox = openSandbox()
  const app = sandbox.appOf('approver')
  const { tiers } = await app<Adventure>('GET', `/adventures/${activityId(CONCERT)}`)
  const { id } = await app<AdventureTicket>(
    'POST',
    `/adventures/sessions/${dateId(CONCERT)}/join`,
    { spots: 1, tier_id: tiers.find(({ priceCents }) => priceCents > 0)?.id },
  )
  const open = () =>
    openApp(`/adventure/ticket/${id}`, {
      routes: { 'adventure/ticket/[id]': TicketScreen },
      sandbox,
      as: 'approver',
    })
  return { sandbox, app, id, open }
}

test('what a company has paid goes back to it, and nobody is promised it', async () => {
  const { sandbox, app, id, open } = await hold()
  const company = sandbox.world.companies.get(companyId('freight'))!
  const before = company.walletCents
  await app('POST', `/adventures/tickets/${id}/pay-company`, { company_id: company.id })
  await open()
  await press('Cancel ticket')
  await see(/^KES [\d,]+ goes back to Mwamba Freight\./)
  fireEvent.press(screen.getAllByRole('button', { name: 'Cancel ticket' }).at(-1)!)
  await see('Refunded to Mwamba Freight')
  expect(company.walletCents).toBe(before)
})

test('whoever gives up a place that is paid in part is told of the money that comes back', async () => {
  const { sandbox, app, id, open } = await hold()
  sandbox.personOf('approver').record.wallet_balance_cents = kes(400)
  await app('POST', `/adventures/tickets/${id}/pay-wallet`)
  await open()
  await press('Cancel ticket')
  await see(/^You get KES\s400 back to your ZUVO wallet\./)
  fireEvent.press(screen.getAllByRole('button', { name: 'Cancel ticket' }).at(-1)!)
  await see('Refunded to wallet')
})

test('while somebody else was asked to pay, nobody pays twice', async () => {
  const { sandbox, id, open } = await hold()
  activitiesOf(sandbox.world).tickets.get(id)!.waitsForAnswer = true
  await open()
  await see('⏳ Waiting for approval')
  expect(screen.queryByRole('button', { name: /^Pay / })).toBeNull()
})
