import { router, useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import type { Adventure } from '@/core/api/records/activity'
import type { AdventureTicket } from '@/core/api/records/ticket'
import { forgetPersonalChoices } from '@/core/cache/personalChoices'
import { NO_ACTIVITY_FILTERS } from '@/entities/activity/activityFilters'
import { ADVENTURE_RELEASE_AFTER_MS, HOUR_MS, kes, PASS_HOLD_MS } from '@/rules'
import { activityId, dateId } from '@sandbox/activities/named'
import { activitiesOf } from '@sandbox/activities/store'
import { answerPrompt } from '@sandbox/payments/payers'
import { type Role } from '@sandbox/people/seed'
import { openSandbox, payForToo, tuesdayAt } from '@sandbox/testClient'
import { act, cutDuring, fireEvent, openApp, screen, useSandbox } from '@test/openApp'
import { button, pass, press, see } from '@test/person'
import { cutAnswers, slowDown } from '@test/sandboxConnection'

import { AdventuresBrowse } from '../browse/AdventuresBrowse'
import { RateAdventure } from '../ticket/RateAdventure'
import { AdventureScreen } from './AdventureScreen'

const Opened = () => <Text>{`Opened ${JSON.stringify(useLocalSearchParams())}`}</Text>
const routes = {
  'adventure/[id]': AdventureScreen,
  'adventure/join': Opened,
  'adventure/ticket/[id]': Opened,
  'help/new': Opened,
}

const CHANGED_MIND = /^Changed your mind\? Cancel within 48 h/

beforeEach(() => void jest.useFakeTimers({ now: tuesdayAt('10:00') }))
afterEach(async () => {
  jest.useRealTimers()
  // The next test is on another phone.
  for (const owner of ['Asha', 'Brian']) await forgetPersonalChoices(owner)
})

const open = async (key: string, as: Role, sandbox = openSandbox()) => {
  const id = activityId(key)
  const { queryClient } = await openApp(`/adventure/${id}`, { routes, sandbox, as })
  await button('Share')
  const stored = activitiesOf(sandbox.world).activities.get(id)!
  return { sandbox, id, stored, queryClient }
}

/** Joins the next date as somebody else's phone would. */
async function join(sandbox: ReturnType<typeof openSandbox>, key: string, role: Role) {
  const app = sandbox.appOf(role)
  const { sessions } = await app<Adventure>('GET', `/adventures/${activityId(key)}`)
  const ticket = await app<AdventureTicket>(
    'POST',
    `/adventures/sessions/${sessions[0]?.id}/join`,
    {
      spots: 1,
      emergency_name: 'Mama Asha',
      emergency_phone: '0722 111 222',
      accept_waiver: true,
    },
  )
  await app('POST', `/adventures/tickets/${ticket.id}/pay`, {})
  sandbox.pass(5000)
  return ticket
}

test('a visitor sees when it is, asks to join its club, and goes on to join', async () => {
  const { stored } = await open('ngong-hike', 'renter')
  await see('Every Sat at 06:30')
  await see('MODERATE')
  await press('Ask to join Ngong Ramblers')
  await see(/Request sent/)
  expect(screen.queryByText(/Add another date/)).toBeNull()
  await press('Join · KES 1,200')
  await see(new RegExp(`Opened .*"adventureId":"${stored.id}"`))
})

test('once the wallet has paid its part of a pass, the button asks for the rest', async () => {
  const { sandbox } = await open('sunrise-yoga', 'renter')
  await see(/^KES 1,250 available — KES 1,250 goes towards your pass/)
  await press('Get the pass · KES 5,000')
  await see(/^Check your phone — .* KES 3,750/)
  answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, 'wrong_pin')
  await see(/Wrong M-Pesa PIN/)
  await button('Pay KES 3,750 with M-Pesa')
})

test('whoever comes back to a half-paid pack pays the rest, until the wallet has its part back', async () => {
  const { sandbox } = await open('sunrise-yoga', 'renter')
  await see(/KES 1,250 goes towards your class pack/)
  await press('Get the pack · KES 5,200')
  await see(/^Check your phone — .* KES 3,950/)
  screen.unmount()

  await open('sunrise-yoga', 'renter', sandbox)
  await see('KES 1,250 from your ZUVO wallet ✓')
  await button('Pay KES 3,950 with M-Pesa')
  sandbox.pass(PASS_HOLD_MS)
  await pass(PASS_HOLD_MS)
  await button('Get the pack · KES 5,200')
})

test('what the wallet paid of a pass doesn’t count for the next one', async () => {
  const { sandbox, queryClient } = await open('sunrise-yoga', 'renter')
  await see(/KES 1,250 goes towards your pass/)
  await press('Get the pass · KES 5,000')
  await see(/^Check your phone — .* KES 3,750/)
  answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, 'paid')
  // The page hears of the pass before anybody asks how the payment went.
  await act(() => queryClient.invalidateQueries())
  await see(/^✓ Your pass runs until/)
  await button('Renew for KES 5,000')
})

test('what the wallet has paid counts, also when only its answer got lost', async () => {
  const { sandbox } = await open('sunrise-yoga', 'renter')
  await see(/KES 1,250 goes towards your pass/)
  cutAnswers(/pass\/wallet$/)
  await press('Get the pass · KES 5,000')
  await see(/No connection/)
  await see('KES 1,250 from your ZUVO wallet ✓')
  await press('Pay KES 3,750 with M-Pesa')
  await see(/^Check your phone — .* KES 3,750/)
  expect(sandbox.world.prompts.at(-1)?.amountCents).toBe(kes(3750))
})

test('while one way pays, nobody can press another', async () => {
  const sandbox = openSandbox()
  payForToo(sandbox.world, 'renter', ['classes'])
  await open('sunrise-yoga', 'renter', sandbox)
  const [family] = await screen.findAllByRole('button', { name: /pays$/ })
  slowDown(/pass\/wallet$/, 5_000)
  await see(/KES 1,250 goes towards your pass/)
  await press('Get the pass · KES 5,000')
  expect(family).toBeDisabled()
  await pass(5_000)
  await see(/^Check your phone/)
})

test('a pass whose payment was too slow is paid once, by the next press', async () => {
  const sandbox = openSandbox()
  sandbox.personOf('renter').record.wallet_balance_cents = kes(12_000)
  await open('sunrise-yoga', 'renter', sandbox)
  await see(/KES 5,000 goes towards your pass/)
  slowDown(/wallet$/, 25_000)
  await press('Get the pass · KES 5,000')
  await pass(21_000)
  await see(/No connection/)
  await press('Get the pass · KES 5,000')
  await see(/^✓ Your pass runs until/)
  await pass(10_000)
  expect(sandbox.personOf('renter').record.wallet_balance_cents).toBe(kes(7000))
})

test.each([
  ['pass', /^✓ Your pass runs until /],
  ['pack', /^✓ \d of \d classes left/],
])('a %s whose answer got lost isn’t bought again', async (bundle, has) => {
  const sandbox = openSandbox()
  sandbox.personOf('captain').record.wallet_balance_cents = kes(20_000)
  const paid: string[] = []
  const fetch = (request: Request) => {
    if (/\/pass(\/|$)/.test(request.url)) paid.push(request.url)
    return sandbox.fetch(request)
  }
  await open('sunrise-yoga', 'captain', { ...sandbox, fetch })
  await see(new RegExp(`goes towards your .*${bundle}`))
  cutDuring(/\/wallet$/)
  await press(new RegExp(`^Get the ${bundle} · `))
  await see(/No connection/)
  useSandbox({ ...sandbox, fetch })
  await press(new RegExp(`^Get the ${bundle} · `))
  await see(has)
  expect(paid).toHaveLength(1)
})

test('while a host’s class pack is saved, no other price can be typed', async () => {
  const { id } = await open('sunrise-yoga', 'activityHost')
  await press('Change')
  const price = screen.getByLabelText('Price (KES)')
  fireEvent.changeText(price, '4900')
  slowDown(new RegExp(`/adventures/${id}$`), 300)
  await press('Save pack')
  expect(price).toBeDisabled()
  await see(/^KES 4,900 · /)
})

test.each([
  ['month', 'Please cancel my monthly pass for “Sunrise yoga on the lawn”'],
  ['pack', 'Please cancel my class pack for “Sunrise yoga on the lawn”'],
])('a %s can be given back for two days, and the page says how', async (kind, request) => {
  const sandbox = openSandbox()
  const path = `/adventures/${activityId('sunrise-yoga')}/pass`
  await sandbox.appOf('renter')('POST', path, { pack: kind === 'pack' })
  sandbox.pass(5000)
  await open('sunrise-yoga', 'renter', sandbox)
  // The other one can still be bought.
  expect(screen.getAllByText(CHANGED_MIND)).toHaveLength(2)
  await press('Ask ZUVO to cancel it')
  await see(new RegExp(request))

  act(() => router.back())
  jest.setSystemTime(tuesdayAt('10:01', 2))
  sandbox.passUntil(tuesdayAt('10:01', 2))
  await pass(60_000)
  expect(screen.getAllByText(CHANGED_MIND)).toHaveLength(1)
  expect(screen.queryByRole('button', { name: 'Ask ZUVO to cancel it' })).toBeNull()
})

test('a server that doesn’t tell when a pass was paid promises nothing once it is', async () => {
  const sandbox = openSandbox()
  sandbox.world.controls.olderServer = true
  const path = `/adventures/${activityId('sunrise-yoga')}/pass`
  await sandbox.appOf('renter')('POST', path, {})
  sandbox.pass(5000)
  await open('sunrise-yoga', 'renter', sandbox)
  await see(/^✓ Your pass runs until/)
  expect(screen.getAllByText(CHANGED_MIND)).toHaveLength(1)
})

test('next month’s pass can be paid right after one whose answer got lost', async () => {
  const sandbox = openSandbox()
  const { record } = sandbox.personOf('captain')
  record.wallet_balance_cents = kes(12_000)
  await open('sunrise-yoga', 'captain', sandbox)
  await see(/KES 5,000 goes towards your pass/)
  cutDuring(/\/wallet$/)
  await press('Get the pass · KES 5,000')
  await see(/No connection/)
  screen.unmount()
  await open('sunrise-yoga', 'captain', sandbox)
  await see(/^✓ Your pass runs until/)
  await see(/KES 5,000 goes towards your pass/)
  await press('Renew for KES 5,000')
  await see(/^Renewed — next/)
  expect(record.wallet_balance_cents).toBe(kes(2000))
})

test('a pass that got dearer meanwhile is paid only once its new price was seen', async () => {
  const { sandbox, stored } = await open('sunrise-yoga', 'captain')
  stored.passPriceCents = kes(6000)
  await press('Get the pass · KES 5,000')
  await see(/The price has gone up since you opened this/)
  await button('Get the pass · KES 6,000')
  expect(sandbox.world.prompts).toHaveLength(0)
  expect(sandbox.personOf('captain').record.wallet_balance_cents).toBe(kes(3000))
})

test('whoever was faster than the news of their wallet reads what their phone asks for', async () => {
  const sandbox = openSandbox()
  let tell = () => {}
  const news = new Promise<void>((resolve) => {
    tell = resolve
  })
  const fetch = async (request: Request) => {
    if (request.url.endsWith('/app/config')) await news
    return sandbox.fetch(request)
  }
  await open('sunrise-yoga', 'renter', { ...sandbox, fetch })
  await press('Get the pass · KES 5,000')
  await see(/^Check your phone/)
  tell()
  await see(/goes towards your class pack/)
  await see(/^Check your phone — .* KES 5,000/)
  expect(sandbox.world.prompts.at(-1)?.amountCents).toBe(kes(5000))
})

test('on a slow line, what a tile said is there until the rest comes', async () => {
  const sandbox = openSandbox()
  const page = `/adventures/${activityId('ngong-hike')}`
  const never = new Promise<Response>(() => {})
  const slow = {
    ...sandbox,
    fetch: (request: Request) => (request.url.endsWith(page) ? never : sandbox.fetch(request)),
  }
  const nothing = () => {}
  const index = () => (
    <AdventuresBrowse
      mode="adventure"
      kind="hike"
      here={null}
      view="list"
      sheetOpen={false}
      onPickKind={nothing}
      onView={nothing}
      onFilters={nothing}
      onCloseSheet={nothing}
      filters={NO_ACTIVITY_FILTERS}
    />
  )
  await openApp('/', { routes: { ...routes, index }, sandbox: slow, as: 'renter' })
  const title = activitiesOf(sandbox.world).activities.get(activityId('ngong-hike'))!.title
  await press(title)
  expect(await screen.findByRole('heading', { name: title })).toBeOnTheScreen()
  await see(/ · KES 1,200 \/ person$/)
})

test('whoever has a ticket is led to it, not to another one', async () => {
  const sandbox = openSandbox()
  const ticket = await join(sandbox, 'ngong-hike', 'renter')
  await open('ngong-hike', 'renter', sandbox)
  await see('GOING ✓')
  await press('🎟️ View my ticket')
  await see(new RegExp(`Opened .*${ticket.id}`))
})

test('a host pauses, adds a date once however often it is asked for, and ends it', async () => {
  const sandbox = openSandbox()
  await join(sandbox, 'night-ride', 'renter')
  const before = sandbox.personOf('renter').record.wallet_balance_cents ?? 0
  const { stored } = await open('night-ride', 'activityHost', sandbox)
  await see('You get KES 279 per person, paid to your ZUVO wallet 24 h after each date.')

  await press('Pause — stop new joins')
  await see('Paused — not taking new people')
  for (const told of ['Added', 'You have this date already']) {
    await press('+ Add another date')
    await press('In 2 weeks')
    await see(`${told}: Tue, 26 Jan · 19:00`)
    await button('Manage, Tue, 26 Jan · 19:00')
  }
  expect(screen.getAllByRole('button', { name: /^Manage/ })).toHaveLength(2)

  await press('End this adventure')
  await press('End it')
  await see('Ended')
  await see('No upcoming dates.')
  expect(stored.status).toBe('ended')
  expect((sandbox.personOf('renter').record.wallet_balance_cents ?? 0) - before).toBe(kes(300))
})

describe('once a date is over', () => {
  async function openAfter(sandbox: ReturnType<typeof openSandbox>, key: string, ms: number) {
    const { endAt } = activitiesOf(sandbox.world).dates.get(dateId(key))!
    jest.setSystemTime(endAt + ms)
    sandbox.passUntil(endAt + ms)
    return open(key, 'activityHost', sandbox)
  }

  test('and paid, another one can still be added for the same time of day', async () => {
    const sandbox = openSandbox()
    await join(sandbox, 'night-ride', 'renter')
    await openAfter(sandbox, 'night-ride', ADVENTURE_RELEASE_AFTER_MS)
    await see('No upcoming dates.')
    expect(screen.queryByRole('button', { name: /^Manage/ })).toBeNull()
    await press('+ Add another date')
    await press('In 1 week')
    await see('Added: Sat, 23 Jan · 19:00')
    await button('Manage, Sat, 23 Jan · 19:00')
  })

  test('it is listed until it is paid, and counts as none to come', async () => {
    const sandbox = openSandbox()
    const path = `/adventures/${activityId('founders-evening')}/sessions`
    const start_at = new Date(tuesdayAt('18:00', 15)).toISOString()
    await sandbox.appOf('activityHost')('POST', path, { start_at })
    await openAfter(sandbox, 'founders-evening', HOUR_MS)
    await see('36 going · over')
    expect(screen.getAllByRole('button', { name: /^Manage/ })).toHaveLength(2)
    // The next one stands above, and goes into a calendar.
    expect(screen.getAllByText('Wed, 27 Jan · 18:00')).toHaveLength(2)
    await see('Add to calendar')
    screen.unmount()

    await openAfter(sandbox, 'founders-evening', ADVENTURE_RELEASE_AFTER_MS)
    expect(await screen.findAllByRole('button', { name: /^Manage/ })).toHaveLength(1)
  })
})

test('a date counts from the press, and can be pressed again if its tickets can’t be loaded', async () => {
  const sandbox = openSandbox()
  const id = activityId('rooftop-night')
  await sandbox.appOf('activityHost')('POST', `/adventures/${id}/sessions`, {
    start_at: new Date(tuesdayAt('19:00', 14)).toISOString(),
  })
  const later = activitiesOf(sandbox.world).datesOf.get(id)?.at(-1)?.id
  let answer: (request: Request) => Response | Promise<Response> = () => new Promise(() => {})
  const fetch = async (request: Request) =>
    request.url.includes('?session=') ? answer(request) : sandbox.fetch(request)
  await open('rooftop-night', 'renter', { ...sandbox, fetch })
  await press('Tue, 26 Jan · 19:00')
  await press('Get VIP')
  await see(new RegExp(`"sessionId":"${later}"`))
  screen.unmount()

  answer = () => Promise.reject(new TypeError('Network request failed'))
  const { stored } = await open('rooftop-night', 'renter', { ...sandbox, fetch })
  await press('Tue, 26 Jan · 19:00')
  await see(/No connection/)
  const chosen = (name: string) => screen.findByRole('button', { name, selected: true })
  await chosen('Thu, 21 Jan · 19:00')
  answer = sandbox.fetch
  stored.tiers[0]!.capacity = 77
  await press('Tue, 26 Jan · 19:00')
  await see('77 left')
  await chosen('Tue, 26 Jan · 19:00')
  expect(screen.queryByText(/No connection/)).toBeNull()
})

test('a new goal sends a cause back to review, and nothing else is sent with it', async () => {
  const sandbox = openSandbox()
  const sent: unknown[] = []
  const fetch = async (request: Request) => {
    if (request.method === 'PATCH') sent.push(await request.clone().json())
    return sandbox.fetch(request)
  }
  const { stored } = await open('borehole', 'activityHost', { ...sandbox, fetch })
  // Changed on another phone since this page was loaded.
  stored.title = 'Water for Kibwezi'
  await press('✏️ Edit event')
  expect(await screen.findByLabelText('Title')).toHaveProp('value', 'Water for Kibwezi')
  fireEvent.changeText(screen.getByLabelText('Goal in KES (optional)'), '20')
  await see(/A goal is at least KES 50/)
  expect(await button('Save changes')).toBeDisabled()
  fireEvent.changeText(screen.getByLabelText('Goal in KES (optional)'), '500,000')
  await press('Save changes')
  await see('⏳ ZUVO is reviewing your fundraiser')
  expect(sent).toEqual([{ goal_cents: kes(500_000) }])
})

test('what was changed in an event is there again after a restart, until it is given up', async () => {
  const sandbox = openSandbox()
  const openEdit = async () => {
    await open('borehole', 'activityHost', sandbox)
    await press('✏️ Edit event')
    return screen.findByLabelText('Story')
  }
  const story = 'The old pump broke in May, and the school is dry.'
  const before = (await openEdit()).props.value as string
  fireEvent.changeText(screen.getByLabelText('Story'), story)
  screen.unmount()

  await openEdit()
  await screen.findByDisplayValue(story)
  await press('Close')
  await press('Leave')
  screen.unmount()
  expect(await openEdit()).toHaveDisplayValue(before)
})

test('how many it needs stands there until that is decided', async () => {
  const sandbox = openSandbox()
  const app = sandbox.appOf('renter')
  const { sessions } = await app<Adventure>('GET', `/adventures/${activityId('rainy-climb')}`)
  await join(sandbox, 'rainy-climb', 'captain')
  activitiesOf(sandbox.world).activities.get(activityId('rainy-climb'))!.minParticipants = 2
  await open('rainy-climb', 'renter', sandbox)
  await see('2 going · 8 spots left · needs 2')
  await see(/^Goes ahead with at least 2 people by 12 h before/)
  screen.unmount()

  const decidedAt = Date.parse(sessions[0]!.startAt) - 12 * HOUR_MS
  jest.setSystemTime(decidedAt)
  sandbox.passUntil(decidedAt)
  await open('rainy-climb', 'renter', sandbox)
  await see('2 going · 8 spots left')
  expect(screen.queryByText(/^Goes ahead with/)).toBeNull()
})

test('whoever went rates it once, and the host answers', async () => {
  const sandbox = openSandbox()
  const { id } = await join(sandbox, 'night-ride', 'renter')
  const Rate = () => <RateAdventure ticketId={id} />
  await openApp('/rate', { routes: { rate: Rate }, sandbox, as: 'renter' })
  expect(await button('Post review')).toBeDisabled()
  await press('3 stars')
  fireEvent.changeText(screen.getByLabelText('Comment (optional)'), '  ')
  await press('Post review')
  await see(/⚠️/)
  sandbox.passUntil(tuesdayAt('22:00', 3))
  await press('Post review')
  await button('Post review')
  const again = sandbox.appOf('renter')('POST', `/adventures/tickets/${id}/review`, { rating: 5 })
  await expect(again).rejects.toThrow('TICKET_NOT_VALID')

  await open('night-ride', 'activityHost', sandbox)
  await see('★ 3.0 · 1 review')
  await press('Reply to Asha Wanjiru')
  fireEvent.changeText(screen.getByLabelText('Your reply'), ' Thanks, Asha! ')
  await press('Post reply')
  await see('Host: Thanks, Asha!')
})
