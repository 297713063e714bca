import { Text } from 'react-native'

import type { Adventure } from '@/core/api/records/activity'
import type { AdventureTicket } from '@/core/api/records/ticket'
import { ADVENTURE_RELEASE_AFTER_MS, HOUR_MS, kes } from '@/rules'
import { activityId } from '@sandbox/activities/named'
import { activitiesOf } from '@sandbox/activities/store'
import type { Role } from '@sandbox/people/seed'
import { openSandbox, tuesdayAt } from '@sandbox/testClient'
import { act, fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { pass, press, see, standIn } from '@test/person'

import { HostSession } from './HostSession'
import { ScanTickets } from './ScanTickets'

const routes = {
  'adventure/scan': ScanTickets,
  'adventure/session/[id]': HostSession,
  index: () => <Text>Explore</Text>,
  wallet: standIn('Wallet'),
}

beforeEach(() => void jest.useFakeTimers({ now: tuesdayAt('10:00') }))
afterEach(() => void jest.useRealTimers())

/** Naomi's next ride or hike, and those who have a ticket for it. */
async function around(key: string, going: [Role, number][]) {
  const sandbox = openSandbox()
  const id = activityId(key)
  const { sessions } = await sandbox.appOf('activityHost')<Adventure>('GET', `/adventures/${id}`)
  const date = sessions[0]!
  const tickets: AdventureTicket[] = []
  for (const [role, spots] of going) {
    const app = sandbox.appOf(role)
    const body = {
      spots,
      emergency_name: 'Mary Wanjiru',
      emergency_phone: '0722 000 111',
      accept_waiver: true,
      waitlist: true,
    }
    const { id } = await app<AdventureTicket>('POST', `/adventures/sessions/${date.id}/join`, body)
    await app('POST', `/adventures/tickets/${id}/pay`, {}).catch(() => {})
    sandbox.pass(5000)
    tickets.push(await app<AdventureTicket>('GET', `/adventures/tickets/${id}`))
  }
  const at = (ms: number) => {
    jest.setSystemTime(ms)
    sandbox.passUntil(ms)
  }
  return { sandbox, date, tickets, at, startAt: Date.parse(date.startAt) }
}

type Around = Awaited<ReturnType<typeof around>>

async function openDoor({ sandbox, date }: Around, { lateMs = 0 } = {}) {
  const checkIns: string[] = []
  const counted = {
    ...sandbox,
    fetch: async (request: Request) => {
      if (!request.url.endsWith('/checkin')) return sandbox.fetch(request)
      checkIns.push((await request.clone().json()).qr)
      const reply = await sandbox.fetch(request)
      if (lateMs) await new Promise((resolve) => setTimeout(resolve, lateMs))
      return reply
    },
  }
  await openApp(`/adventure/scan?sessionId=${date.id}`, {
    routes,
    sandbox: counted,
    as: 'activityHost',
  })
  const camera = await screen.findByLabelText('Camera')
  /** One code in view is read many times. */
  const show = async (ticket: AdventureTicket | string) => {
    const data = typeof ticket === 'string' ? ticket : ticket.qr
    await act(async () => {
      for (let reading = 0; reading < 3; reading++) fireEvent(camera, 'barcodeScanned', { data })
    })
  }
  return { checkIns, show }
}

test('at the door each ticket is asked about once, and known the second time', async () => {
  const hike = await around('ngong-hike', [
    ['renter', 3],
    ['captain', 1],
  ])
  const [three, one] = hike.tickets as [AdventureTicket, AdventureTicket]
  hike.at(hike.startAt - HOUR_MS)
  const { checkIns, show } = await openDoor(hike)
  await see('Point at a ticket QR')
  await show(three)
  await see('✓ Asha Wanjiru +2 checked in')
  await show(three)
  expect(checkIns).toHaveLength(1)

  // Another one takes its place, without a press.
  await show(one)
  await see('✓ Victor Barasa checked in')
  await show(three)
  await see('Asha Wanjiru was already checked in')

  // Still held up after "Next ticket", it isn't a new one; shown again, it is.
  await press('Next ticket')
  await show(three)
  expect(checkIns).toHaveLength(3)
  await pass(1500)
  await show(three)
  await see('Asha Wanjiru was already checked in')
  await press('Done')
  await see('Explore')
})

test('an answer that is late is waited for, and not thrown away by a press', async () => {
  const hike = await around('ngong-hike', [['renter', 1]])
  hike.at(hike.startAt - HOUR_MS)
  const { show } = await openDoor(hike, { lateMs: 3000 })
  await show(hike.tickets[0]!)
  fireEvent.press(screen.getByRole('button', { name: 'Next ticket' }))
  await show(hike.tickets[0]!)
  await pass(3000)
  await see('✓ Asha Wanjiru checked in')
})

test('an answer that got lost is told from a ticket that is used twice', async () => {
  const hike = await around('ngong-hike', [['renter', 1]])
  hike.at(hike.startAt - HOUR_MS)
  const { show } = await openDoor(hike)
  loseAnswers(/checkin$/)
  await show(hike.tickets[0]!)
  await see(/No connection/)
  useSandbox(hike.sandbox)
  await press('Next ticket')
  await show(hike.tickets[0]!)
  await see('Asha Wanjiru was already checked in')
  await see(/may have been your last scan/)
})

test.each<[string, string, (hike: Around) => Promise<string>]>([
  [
    'too early',
    'Check-in opens 2 hours before the start and closes at the end.',
    async (hike) => {
      hike.at(hike.startAt - 3 * HOUR_MS)
      return hike.tickets[0]!.qr!
    },
  ],
  [
    'of another date',
    'That ticket is for a different date or adventure.',
    async ({ sandbox, date }) => {
      const { tickets } = activitiesOf(sandbox.world)
      return [...tickets.values()].find(({ dateId }) => dateId !== date.id)!.code
    },
  ],
  ['made up', 'That isn’t a valid ZUVO ticket.', async () => 'https://example.com'],
])('a ticket that is %s is refused', async (_, reason, codeFor) => {
  const hike = await around('ngong-hike', [['renter', 1]])
  hike.at(hike.startAt - HOUR_MS)
  const code = await codeFor(hike)
  const { show } = await openDoor(hike)
  await show(code)
  await see(reason)
})

const open = ({ sandbox, date }: Around) =>
  openApp(`/adventure/session/${date.id}`, { routes, sandbox, as: 'activityHost' })

test('the list lets people in from two hours before, several at a time', async () => {
  const hike = await around('ngong-hike', [
    ['renter', 3],
    ['captain', 1],
  ])
  hike.at(hike.startAt - 2 * HOUR_MS - 10_000)
  await open(hike)
  await see('4/20 going · 0 checked in')
  await see('Check-in opens 2 hours before the start.')
  await see('Asha Wanjiru +2')
  expect(screen.getAllByText('🆘 Mary Wanjiru · 0722 000 111')).toHaveLength(2)
  // KES 4,800 less 7 %.
  await see('You’ll earn KES 4,464')
  expect(screen.queryByRole('button', { name: /Check in|Scan/ })).toBeNull()

  hike.sandbox.pass(15_000)
  await pass(15_000)
  await see('📷 Scan tickets')
  const buttons = screen.getAllByRole('button', { name: /^Check in/ })
  await act(async () => buttons.forEach((button) => fireEvent.press(button)))
  await see('4/20 going · 4 checked in')
  expect(screen.queryByRole('button', { name: /^Check in/ })).toBeNull()
})

test('a date that is called off says why, and whoever comes gets their money back', async () => {
  const hike = await around('ngong-hike', [['captain', 2]])
  const before = hike.sandbox.personOf('captain').record.wallet_balance_cents ?? 0
  await open(hike)
  fireEvent.changeText(await screen.findByLabelText('Reason (told to everyone)'), ' Heavy rain ')
  await press('Cancel this date')
  await see('Everyone (2) is told and refunded in full, fees included.')
  // Only its answer gets lost.
  loseAnswers(/cancel$/)
  await press('Cancel date')
  await see('CANCELLED · Heavy rain')
  await see('Victor Barasa +1')
  expect(screen.queryByRole('button', { name: 'Cancel this date' })).toBeNull()
  expect(hike.sandbox.personOf('captain').record.wallet_balance_cents).toBe(before + 240_000)
})

test('what Boost costs has a sum of its own, before the payout and after it', async () => {
  const ride = await around('night-ride', [
    ['renter', 1],
    ['captain', 1],
  ])
  const { tickets } = activitiesOf(ride.sandbox.world)
  tickets.get(ride.tickets[0]!.id)!.brought = { promotionId: 'boost', feeCents: kes(36) }
  await open(ride)
  await see('You’ll earn KES 522')
  await see('KES 600 from tickets, less ZUVO’s 7% (KES 42) and Boost (KES 36)')
  screen.unmount()

  ride.at(Date.parse(ride.date.endAt) + ADVENTURE_RELEASE_AFTER_MS)
  await open(ride)
  await see('Paid KES 522 to your wallet')
  await see('After ZUVO’s 7% fee (KES 42) and Boost (KES 36)')
})

test.each([
  ['approved', /^Paid to your ZUVO wallet 24 h after the end/],
  ['pending', /^Paid to your ZUVO wallet once ZUVO approves the cause/],
] as const)('the payout of what was given, with the review %s', async (review, when) => {
  const event = await around('borehole', [])
  const { sandbox, date } = event
  const path = `/adventures/${activityId('borehole')}/contribute`
  await sandbox.appOf('renter')('POST', path, { amount_cents: kes(2000) })
  sandbox.pass(5000)
  activitiesOf(sandbox.world).activities.get(activityId('borehole'))!.cause!.review = review
  await openApp(`/adventure/session/${date.id}`, { routes, sandbox, as: 'activityHost' })
  await see(when)
})
