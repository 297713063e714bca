import { useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import type { HostedEvent } from '@/core/api/records/activity'
import { ADVENTURE_RELEASE_AFTER_MS } from '@/rules'
import { activityId, dateId } from '@sandbox/activities/named'
import { activitiesOf } from '@sandbox/activities/store'
import { personId } from '@sandbox/people/seed'
import { openSandbox, tuesdayAt } from '@sandbox/testClient'
import { fireEvent, loseAnswers, openApp, screen } from '@test/openApp'
import { button, press, see } from '@test/person'

import { eventLabel, nextText, payoutLine, raisedText, soldPercent } from './eventSales'
import { MyEvents } from './MyEvents'

const Opened = () => <Text>{`Opened ${JSON.stringify(useLocalSearchParams())}`}</Text>
const routes = { 'events/index': MyEvents, 'adventure/scan': Opened }

beforeEach(() => void jest.useFakeTimers({ now: tuesdayAt('10:00') }))
afterEach(() => void jest.useRealTimers())

/** Naomi with a single event, twelve places of KES 3,500 that are all sold. */
async function openDashboard(sandbox = openSandbox()) {
  const { activities } = activitiesOf(sandbox.world)
  for (const activity of activities.values()) {
    if (activity.id !== activityId('wine-tasting')) activity.hostId = personId('owner')
  }
  await openApp('/events', { routes, sandbox, as: 'activityHost' })
  return sandbox
}

test('what the dashboard says will be paid is what reaches the wallet', async () => {
  const sandbox = await openDashboard()
  await see('🎟️ 12 of 12 sold')
  await see('KES 39,900 to be paid out · ZUVO’s fees: KES 2,100')
  expect(screen.getByLabelText('To be paid (after ZUVO’s fees): KES 39,900')).toBeOnTheScreen()

  const { record } = sandbox.personOf('activityHost')
  const before = record.wallet_balance_cents ?? 0
  const { endAt } = activitiesOf(sandbox.world).dates.get(dateId('wine-tasting'))!
  sandbox.passUntil(endAt + ADVENTURE_RELEASE_AFTER_MS)
  await openApp('/events', { routes, sandbox, as: 'activityHost' })
  await see('No upcoming events')
  await press('Past & ended')
  await see('Nothing waiting to be paid · KES 39,900 paid out · ZUVO’s fees: KES 2,100')
  await see(/^KES 39,900 already paid to your ZUVO wallet/)
  expect((record.wallet_balance_cents ?? 0) - before).toBe(3_990_000)
})

test('sales are paused after a question, and resumed without one', async () => {
  const sandbox = await openDashboard()
  const event = activitiesOf(sandbox.world).activities.get(activityId('wine-tasting'))!
  await press(/^⏸ Pause/)
  await press('Keep selling')
  expect(event.status).toBe('active')
  await press(/^⏸ Pause/)
  await press('Pause')
  await button(/Resume/)
  expect(event.status).toBe('paused')
  loseAnswers(/adventures\/[^/]+$/)
  await press(/Resume/)
  await see(/No connection/)
  expect(event.status).toBe('active')
})

test('the scanner opens for the next date', async () => {
  await openDashboard()
  fireEvent.press(await button(/^📷 Scan/))
  await see(`Opened {"sessionId":"${dateId('wine-tasting')}"}`)
})

const NOTHING: HostedEvent['stats'] = {
  seats: 0,
  ticketsSold: 0,
  checkedIn: 0,
  nextStartAt: null,
  nextSessionId: null,
  upcomingDates: 0,
  raisedCents: 0,
  contributors: 0,
  toBePaidCents: 0,
  paidOutCents: 0,
  toBePaidFeeCents: null,
  feesPaidCents: null,
}

const EVENT: HostedEvent = {
  id: '1',
  kind: 'event',
  type: 'concert',
  typeLabel: 'Concert',
  title: 'Rooftop sessions',
  status: 'active',
  attendance: 'in_person',
  ticketing: true,
  contributionsOpen: false,
  goalCents: null,
  stats: NOTHING,
}

test.each([
  [0, 0, 0],
  [1, 200, 1],
  [1, 201, 0],
  [150, 100, 100],
])('%i of %i tickets are %i%%', (ticketsSold, seats, percent) => {
  expect(soldPercent({ ...NOTHING, ticketsSold, seats })).toBe(percent)
})

test.each<[Partial<HostedEvent>, string]>([
  [{}, 'CONCERT'],
  [
    { status: 'pending_review', attendance: 'online' },
    'CONCERT · WAITING FOR APPROVAL · 🌐 ONLINE',
  ],
  [{ status: 'rejected', attendance: 'hybrid' }, 'CONCERT · NOT APPROVED · 🌐 + IN PERSON'],
  [{ status: 'ended' }, 'CONCERT · ENDED'],
])('the label of an event that is %p', (differences, label) => {
  expect(eventLabel({ ...EVENT, ...differences })).toBe(label)
})

test('figures are left out where there are none', () => {
  expect(nextText(NOTHING)).toBe('No upcoming dates')
  const nextStartAt = '2027-01-16T16:00:00Z'
  expect(nextText({ ...NOTHING, nextStartAt, upcomingDates: 2 })).toBe(
    'Next: Sat, 16 Jan · 19:00 · +1 more',
  )
  expect(raisedText(EVENT)).toBeNull()
  expect(raisedText({ ...EVENT, contributionsOpen: true })).toBe('🤝 KES 0 raised · 0 contributors')
  const given = { ...NOTHING, raisedCents: 50_000, contributors: 1 }
  expect(raisedText({ ...EVENT, goalCents: 100_000, stats: given })).toBe(
    '🤝 KES 500 raised of KES 1,000 · 1 contributor',
  )
  expect(payoutLine(NOTHING)).toBe('Nothing waiting to be paid')
})
