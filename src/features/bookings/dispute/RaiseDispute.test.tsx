/*
 * Drives the dispute form through the opened app against a sandbox, then checks what the screen
 * says or which disputes the sandbox's world holds. Connections are lost, cut or slowed just
 * before a press, and handing the same sandbox to useSandbox afterwards lets the second try meet
 * whatever the first one left behind. Opening the form again with the same sandbox shows what was
 * kept of an unsent report. The table for timeLeft stands apart, since it calls the function
 * directly without opening the app.
 */
import { router } from 'expo-router'
import { Text } from 'react-native'

import { DAY_MS, EVIDENCE_MAX_PER_BATCH, HOUR_MS, MINUTE_MS } from '@/rules'
import { seededBookingId } from '@sandbox/bookings/seed'
import { otherBookingId } from '@sandbox/bookings/seedKinds'
import { disputesOf } from '@sandbox/disputes/disputes'
import {
  act,
  createSandbox,
  cutDuring,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { pass, press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { BookingDetail } from '../detail/BookingDetail'
import { DisputeDetail } from './DisputeDetail'
import { timeLeft } from './DisputeEntry'
import { RaiseDispute } from './RaiseDispute'

/**
 * The dispute page is a bare text here, so arriving there can be seen without loading a dispute.
 * One test below swaps in the real page because it needs the message field.
 */
const routes = {
  'dispute/new': RaiseDispute,
  'dispute/[id]': () => <Text>The dispute</Text>,
  interests: () => <Text>Elsewhere</Text>,
}
const bookingId = seededBookingId('completed')
/**
 * Passing a sandbox that was used before reopens the form on the same world, which is how the
 * tests play a restart.
 */
const openReport = (sandbox = createSandbox()) =>
  openApp(`/dispute/new?bookingId=${bookingId}`, { routes, sandbox, as: 'renter' })
/**
 * Waits until the field is there, as the booking loads first, and changes it inside an async act
 * so that the resulting state has settled before the next step.
 */
const fill = async (label: string, text: string) =>
  act(async () => fireEvent.changeText(await screen.findByLabelText(label), text))

test('a claim counts only where it was asked for, and a lost answer loses nothing typed', async () => {
  const sandbox = createSandbox()
  await openReport(sandbox)
  await press('📋  Not as described')
  await fill('How much are you claiming? (KES)', '1,500')
  // Trimmed, this is 9 characters, which must count as too few. The spaces around it don't help,
  // since the form measures the trimmed text.
  await fill('Describe what happened *', '  Too short ')
  expect(screen.getByRole('button', { name: 'Submit dispute' })).toBeDisabled()
  await fill('Describe what happened *', 'The floor was wet and somebody fell.')
  // This kind asks for no amount, so the field for it goes away while the typed 1,500 stays in the
  // form's state.
  await press('⚠️  Safety concern')
  loseConnection()
  await press('Submit dispute')
  await see(/No connection/)
  // The same world is connected again, and nothing is typed a second time: the press below has to
  // send what the form still holds.
  useSandbox(sandbox)
  await press('Submit dispute')
  await see('The dispute')
  const reported = [...disputesOf(sandbox.world).values()].find(
    (one) => one.bookingId === bookingId,
  )
  // The 1,500 typed for the earlier choice must not be sent along with a kind that has no amount.
  expect(reported).toMatchObject({ type: 'safety_concern', claimedAmount: 0 })
})

test('what was typed of a report is there again, and one that got through is led to', async () => {
  const sandbox = createSandbox()
  await openReport(sandbox)
  await press('💬  Other')
  await fill('Describe what happened *', 'The gate was locked for half an hour.')
  // Leaves without sending, so the text found below can only come from the kept form.
  screen.unmount()

  await openReport(sandbox)
  expect(await screen.findByDisplayValue(/^The gate was locked/)).toBeOnTheScreen()
  // The report gets through but its answer doesn't. The second press must therefore lead to the
  // dispute that exists already.
  cutDuring(/\/dispute$/)
  await press('Submit dispute')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Submit dispute')
  await see('The dispute')
  screen.unmount()

  await openReport(sandbox)
  // Success forgets the kept form. Without that, the next visit would offer a report that has
  // already been made.
  expect(await screen.findByLabelText('Describe what happened *')).toHaveDisplayValue('')
})

test('what is corrected after a lost answer follows the report as a message', async () => {
  const sandbox = createSandbox()
  // The real page is needed here, since the kept message and its photos turn up in its own fields.
  const withPage = { ...routes, 'dispute/[id]': DisputeDetail }
  await openApp(`/dispute/new?bookingId=${bookingId}`, { routes: withPage, sandbox, as: 'renter' })
  await press('📋  Not as described')
  await fill('How much are you claiming? (KES)', '150')
  await fill('Describe what happened *', 'The floor was wet and somebody fell.')
  cutDuring(/\/dispute$/)
  await press('Submit dispute')
  await see(/No connection/)
  useSandbox(sandbox)
  // The claim goes from 150 to 1,500 after the report with 150 has already arrived, so the change
  // can only follow as a message.
  await fill('How much are you claiming? (KES)', '1,500')
  for (let photo = 1; photo <= EVIDENCE_MAX_PER_BATCH; photo++) {
    await press('Take photo')
    // Waits for each photo to be sent before taking the next. The form can't be submitted while a
    // photo is still uploading.
    await waitFor(() => expect(screen.getAllByLabelText('Photo, sent')).toHaveLength(photo))
  }
  await press('Submit dispute')
  await see('Your first try got through')
  await press('OK')
  // Kind and description are as they were sent, so the message holds the line about the amount and
  // nothing else.
  expect(await screen.findByLabelText('Message')).toHaveDisplayValue('I claim KES 1,500.')
  await see(/^A message takes 4 photos/)
  await press('Send')
  await see('I claim KES 1,500.')
  // Of the six photos, four went with the first message. The two left over stay picked and go with
  // a second press.
  await waitFor(() => expect(screen.getAllByLabelText('Photo, sent')).toHaveLength(2))
  await press('Send')
  await waitFor(() => expect(screen.queryByLabelText('Photo, sent')).toBeNull())
  const reported = [...disputesOf(sandbox.world).values()].find(
    (one) => one.bookingId === bookingId,
  )
  // The first entry is the report itself, which got through before a photo was taken. The messages
  // with 4 and then 2 photos follow it.
  expect(reported?.messages.map(({ photos = [] }) => photos.length)).toEqual([0, 4, 2])
})

test('nothing can be changed in a report while it is sent, since it would be lost', async () => {
  const sandbox = createSandbox()
  await openReport(sandbox)
  await press('💬  Other')
  await fill('Describe what happened *', 'The gate was locked for half an hour.')
  // Taken before the press, so the check below is about the very field that was typed into.
  const field = screen.getByLabelText('Describe what happened *')
  // A slow answer keeps the form busy long enough to look at it. The 2,000 passed further down
  // outlast this delay.
  slowDown(/dispute$/, 1_000)
  await press('Submit dispute')
  expect(field).toBeDisabled()
  expect(screen.getByRole('button', { name: 'Take photo' })).toBeDisabled()
  expect(screen.getByRole('button', { name: '💰  Payment problem' })).toBeDisabled()
  await pass(2_000)
  await see('The dispute')
})

test('whoever looks at something else while their report is sent isn’t taken from it', async () => {
  const sandbox = createSandbox()
  await openReport(sandbox)
  await press('💬  Other')
  await fill('Describe what happened *', 'The gate was locked for half an hour.')
  // Keeps the real fetch at hand, because the replacement below has to call it.
  const { fetch } = globalThis
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  // The request goes out at once and only its answer is held back. The world can thus have the
  // dispute while the app still waits to hear of it. Once arrive has been called, later answers
  // pass without waiting.
  globalThis.fetch = async (input, init) => {
    const answer = await fetch(input, init)
    await arrived
    return answer
  }
  await press('Submit dispute')
  act(() => router.push('/interests'))
  await see('Elsewhere')
  await act(async () => arrive())
  await waitFor(() => expect(disputesOf(sandbox.world).size).toBeGreaterThan(0))
  // The answer is in, yet the page in front stays. Opening the dispute waits until the form is in
  // front again, which going back brings about.
  await see('Elsewhere')
  act(() => router.back())
  await see('The dispute')
})

test('the host can’t report that the host didn’t show', async () => {
  const sandbox = createSandbox()
  await openApp(`/dispute/new?bookingId=${bookingId}`, { routes, sandbox, as: 'owner' })
  // Waits for a choice that either side has. Otherwise the check for the absent one would pass on
  // a page that is still loading.
  await screen.findByRole('button', { name: '💬  Other' })
  expect(screen.queryByRole('button', { name: /didn't show/ })).toBeNull()
})

// Minutes and days round up: 10 seconds still read as 1 minute, and a millisecond short of 8 days
// as 8 days. Exactly 48 hours are still told in hours.
test.each([
  [10_000, '1 min left'],
  [59 * MINUTE_MS, '59 min left'],
  [HOUR_MS, '1 h 0 min left'],
  [125 * MINUTE_MS, '2 h 5 min left'],
  [48 * HOUR_MS, '48 h 0 min left'],
  [8 * DAY_MS - 1, '8 days left'],
])('%s ms are told as %s', (ms, text) => expect(timeLeft(ms)).toBe(text))

test('work that never comes can be reported', async () => {
  const sandbox = createSandbox()
  const { world } = sandbox
  const booking = world.bookings.get(otherBookingId('portrait'))!
  // The booking is changed directly in the world, so that it ended 30 days ago on its timer as
  // well as in the sandbox's own record.
  const endedAt = world.now() - 30 * DAY_MS
  const actualStart = new Date(endedAt).toISOString()
  Object.assign(booking, { status: 'completed', timer: { actualStart, status: 'ended' } })
  booking.inside.endedAt = endedAt
  await openApp(`/booking/${booking.id}`, {
    routes: { ...routes, 'booking/[id]': BookingDetail },
    sandbox,
    as: 'renter',
  })
  // Although the session ended 30 days ago, this booking can still be reported, and the button
  // says for how long.
  await press('Report an issue · 3 days left')
  await press('💬  Other')
  await fill('Describe what happened *', 'The pictures never came.')
  await press('Submit dispute')
  await see('The dispute')
})
