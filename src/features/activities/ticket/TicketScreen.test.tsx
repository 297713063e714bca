import type { Adventure } from '@/core/api/records/activity'
import type { AdventureTicket } from '@/core/api/records/ticket'
import { ADVENTURE_HOLD_MS, HOUR_MS, kes } from '@/rules'
import { cancelDate } from '@sandbox/activities/life'
import { activityId, dateId } from '@sandbox/activities/named'
import { activitiesOf } from '@sandbox/activities/store'
import { companyId } from '@sandbox/companies/seed'
import { answerPrompt } from '@sandbox/payments/payers'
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

test('whoever takes too long over giving up a ticket is asked again before the money is lost', async () => {
  const { sandbox, app, id, open } = await hold()
  sandbox.personOf('approver').record.wallet_balance_cents = kes(1000)
  await app('POST', `/adventures/tickets/${id}/pay-wallet`)
  await open()
  await press('Cancel ticket')
  await see(/^You get KES 1,000 back to your ZUVO wallet\./)
  const { tickets, dates } = activitiesOf(sandbox.world)
  sandbox.passUntil(dates.get(dateId(CONCERT))!.startAt - HOUR_MS)
  fireEvent.press(screen.getAllByRole('button', { name: 'Cancel ticket' }).at(-1)!)
  await see(/^This has changed since you were asked\.\s+You get KES 0 back/)
  await press('Keep ticket')
  expect(tickets.get(id)?.status).toBe('confirmed')
})

test('whoever gives up a class of their pack too late is told first that it’s lost', async () => {
  const sandbox = openSandbox()
  const app = sandbox.appOf('renter')
  const yoga = `/adventures/${activityId('sunrise-yoga')}`
  await app('POST', `${yoga}/pass`, { pack: true })
  sandbox.pass(5000)
  const { sessions } = await app<Adventure>('GET', yoga)
  const { startAt, id: date } = sessions[1]!
  const { id } = await app<AdventureTicket>('POST', `/adventures/sessions/${date}/join`, {
    spots: 1,
    use_pass: true,
    accept_waiver: true,
    emergency_name: 'Mama Asha',
    emergency_phone: '0722 111 222',
  })
  await openApp(`/adventure/ticket/${id}`, {
    routes: { 'adventure/ticket/[id]': TicketScreen },
    sandbox,
    as: 'renter',
  })
  await press('Cancel ticket')
  await see(/the class goes back on your pack\.$/)
  await press('Keep ticket')

  sandbox.passUntil(Date.parse(startAt) - 60_000)
  await press('Cancel ticket')
  await see(/^It’s too late for this class to go back on your pack: it’s lost\./)
  fireEvent.press(screen.getAllByRole('button', { name: 'Cancel ticket' }).at(-1)!)
  await see(/^You gave this class up too late/)
})

test('a PIN entered when the hold is over doesn’t pay for the ticket, which says where the money is', async () => {
  const { sandbox, open } = await hold()
  sandbox.world.controls.promptsWait = true
  sandbox.personOf('approver').record.wallet_balance_cents = 0
  await open()
  await press('Pay KES 1,000 with M-Pesa')
  await see(/^Check your phone/)
  sandbox.pass(ADVENTURE_HOLD_MS)
  answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, 'paid')
  await see(/so it went back\. The KES 1,000 you paid went to your ZUVO wallet\. You can join/)
})

test('a teen isn’t told that their family can’t pay when only nobody could be asked', async () => {
  const sandbox = openSandbox()
  const app = sandbox.appOf('teen')
  const { sessions } = await app<Adventure>('GET', `/adventures/${activityId('sunrise-yoga')}`)
  const join = `/adventures/sessions/${sessions[0]?.id}/join`
  const { id } = await app<AdventureTicket>('POST', join, {
    spots: 1,
    accept_waiver: true,
    emergency_name: 'Wanjiku Njeri',
    emergency_phone: '0745 000 334',
  })
  let fails = true
  const fetch = (request: Request) =>
    fails && request.url.endsWith('/family/me')
      ? Response.json({}, { status: 500 })
      : sandbox.fetch(request)
  await openApp(`/adventure/ticket/${id}`, {
    routes: { 'adventure/ticket/[id]': TicketScreen },
    sandbox: { ...sandbox, fetch },
    as: 'teen',
  })
  await press('Try again')
  expect(screen.queryByText(/^⚠️ Your family/)).toBeNull()
  fails = false
  await press('Try again')
  await press('👨‍👧 Wanjiku Njeri pays')
})

test('while somebody else was asked to pay, nobody pays twice', async () => {
  const { sandbox, id, open } = await hold()
  activitiesOf(sandbox.world).tickets.get(id)!.waitsForAnswer = true
  await open()
  await see('⏳ Waiting for approval')
  expect(screen.queryByRole('button', { name: /^Pay / })).toBeNull()
})

test.each([
  ['was going', true],
  ['had given up their place', false],
])('once a date is called off, its chat is for whoever %s', async (_, wasGoing) => {
  const { sandbox, app, id, open } = await hold()
  await app('POST', `/adventures/tickets/${id}/pay-company`, { company_id: companyId('freight') })
  if (!wasGoing) await app('POST', `/adventures/tickets/${id}/cancel`)
  cancelDate(sandbox, activitiesOf(sandbox.world).dates.get(dateId(CONCERT))!, 'Rain')
  const chat = { kind: 'adventure_session', id: dateId(CONCERT) }
  const isLetIn = await app('POST', '/chat/threads', chat).then(Boolean, () => false)
  expect(isLetIn).toBe(wasGoing)
  await open()
  await see(/This date was cancelled: Rain\.$/)
  expect(screen.queryAllByRole('button', { name: /Group chat/ })).toHaveLength(wasGoing ? 1 : 0)
})

test('whoever has been let in can’t give their ticket up any more', async () => {
  const { sandbox, app, id, open } = await hold()
  await app('POST', `/adventures/tickets/${id}/pay-company`, { company_id: companyId('freight') })
  await open()
  await press('Cancel ticket')
  await press('Keep ticket')
  activitiesOf(sandbox.world).tickets.get(id)!.checkedInAt = sandbox.world.now()
  await press('Cancel ticket')
  await see(/Already checked in\.$/)
  screen.unmount()
  await open()
  await see('GOING ✓ · CHECKED IN')
  expect(screen.queryByRole('button', { name: 'Cancel ticket' })).toBeNull()
})
