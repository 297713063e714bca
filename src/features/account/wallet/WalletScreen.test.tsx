/*
 * Opens the wallet in a sandboxed app and checks what a person reads there: balance, payouts,
 * movements, release dates, and what shows when something can't be loaded. The tests build a
 * sandbox first, often with one address answered by hand, then open the app as a seeded person and
 * wait for text. Some cut the connection or mend an answer halfway through, so the order of those
 * steps matters.
 */
import { router } from 'expo-router'
import { Text } from 'react-native'

import type { Payout, Payouts } from '@/core/api/records/wallet'
import { DAY_MS } from '@/rules'
import { seededBookingId } from '@sandbox/bookings/seed'
import { personId } from '@sandbox/people/seed'
import { openSandbox } from '@sandbox/testClient'
import { act, fireEvent, loseConnection, openApp, screen, useSandbox, waitFor } from '@test/openApp'
import { press, see } from '@test/person'
import { sandboxWhere } from '@test/sandboxWhere'

import { WalletScreen } from './WalletScreen'

const routes = { wallet: WalletScreen, withdraw: () => <Text>Withdrawal</Text> }

/**
 * A completed withdrawal of 150,000 cents; changes are spread last, so they win over these
 * defaults.
 */
const payout = (id: string, changes: Partial<Payout>): Payout => ({
  id,
  type: 'requested',
  status: 'completed',
  createdAt: '2026-12-30T09:00:00Z',
  feeAmount: null,
  netAmount: 150_000,
  failureReason: null,
  mpesaReceipt: null,
  ...changes,
})

const payouts = (reply: Partial<Payouts>) =>
  Response.json({
    next_weekly_payout_at: null,
    min_withdrawal_cents: 50_000,
    payouts: [],
    ...reply,
  } satisfies Payouts)

test('tells what is there once asked to, and where it came from and went', async () => {
  const sandbox = sandboxWhere('/v1/payouts', () =>
    payouts({
      payouts: [
        payout('a', { type: 'weekly', feeAmount: 0 }),
        payout('b', { status: 'failed', feeAmount: 2_300 }),
      ],
    }),
  )
  // Its 40,000 cents read as KES 400. The empty notes leave nothing before the dot, and 22:00 UTC
  // is 01:00 in Nairobi, three hours ahead.
  sandbox.world.walletMoves.push({
    id: 'spent',
    personId: personId('renter'),
    type: 'booking_payment',
    amountCents: -40_000,
    notes: '',
    at: Date.parse('2026-12-31T22:00:00Z'),
  })
  await openApp('/wallet', { routes, sandbox, as: 'renter' })
  await see('KES ••••••')
  await press('Show balance')
  await see('KES 1,250')

  // A fee of 0 is left out like none at all, while 2,300 cents show as KES 23.
  await see('Sent ✓ · Wed, 30 Dec')
  await see('Failed — refunded · Wed, 30 Dec · fee KES 23')

  await see('Cancellation refund')
  await see('+KES 1,250')
  await see('Used on a booking')
  await see('−KES 400')
  // Already the new year in Nairobi.
  await see(' · Fri, 1 Jan')

  await press('Withdraw to M-Pesa')
  await see('Withdrawal')
})

test('a day that has passed without the money is promised no longer', async () => {
  const sandbox = openSandbox()
  const { bookings, controls } = sandbox.world
  const disputed = bookings.get(seededBookingId('disputed'))!
  // With the other bookings gone, the disputed one is the one source of a release date.
  bookings.clear()
  bookings.set(disputed.id, disputed)
  await openApp('/wallet', { routes, sandbox, as: 'owner' })
  await see('Next free weekly payout: Mon, 18 Jan, 09:00')
  // By then, ZUVO should have decided.
  await see('Releases Wed, 13 Jan, 13:30')
  screen.unmount()

  // The pause is set before the clock moves, so it holds for the whole week. Seven days on, 13 Jan
  // has passed, and whenText no longer gives the date.
  controls.payoutsPaused = true
  sandbox.pass(7 * DAY_MS)
  await openApp('/wallet', { routes, sandbox, as: 'owner' })
  await see('Releases once it’s settled')
  expect(screen.queryByText(/Next free weekly payout|13 Jan/)).toBeNull()
})

test.each([
  ['the server’s minimum', () => payouts({ min_withdrawal_cents: 20_000 }), true],
  ['KES 500 while that isn’t known', () => new Response('{}', { status: 500 }), false],
])('can be withdrawn from %s', async (_, answer, enabled) => {
  const sandbox = sandboxWhere('/v1/payouts', answer)
  // 49,900 cents lie between the two minimums: enough for 20,000, too little for 50,000.
  sandbox.world.people.get(personId('renter'))!.record.wallet_balance_cents = 49_900
  await openApp('/wallet', { routes, sandbox, as: 'renter' })
  const withdraw = await screen.findByRole('button', { name: 'Withdraw to M-Pesa' })
  // The button is there as soon as the wallet has loaded, but the minimum comes with a separate
  // request, so its state may still change.
  await waitFor(() => (enabled ? expect(withdraw).toBeEnabled() : expect(withdraw).toBeDisabled()))
})

test('whoever tries again without a connection then reads how their withdrawal stands', async () => {
  const sandbox = sandboxWhere('/v1/payouts', () =>
    payouts({ payouts: [payout('a', { status: 'processing' })] }),
  )
  await openApp('/withdraw', { routes, sandbox, as: 'renter' })
  await see('Withdrawal')
  loseConnection()
  act(() => router.push('/wallet'))
  await screen.findByText(/No connection/, {}, { timeout: 5000 })
  useSandbox(sandbox)
  // The line looked for comes from the payouts, so one press has to load both.
  await press('Try again')
  await see('Sending · Wed, 30 Dec')
})

test('payouts that can’t be read aren’t left out without a word', async () => {
  // Read anew at each request, so setting it to false mends the next answer without another
  // sandbox.
  let failing = true
  const sandbox = sandboxWhere('/v1/payouts', () =>
    failing ? new Response('{}', { status: 500 }) : payouts({ payouts: [payout('a', {})] }),
  )
  await openApp('/wallet', { routes, sandbox, as: 'renter' })
  await see('Cancellation refund')
  await screen.findByRole('button', { name: 'Try again' }, { timeout: 5000 })
  failing = false
  await press('Try again')
  await see('Sent ✓ · Wed, 30 Dec')
})

test('a wallet that can’t be read isn’t shown as empty, and one that was read stays', async () => {
  let failing = true
  // Null hands the request on to the sandbox, whose own wallet then appears.
  const sandbox = sandboxWhere('/v1/wallet', () =>
    failing ? new Response('{}', { status: 500 }) : null,
  )
  const { queryClient } = await openApp('/wallet', { routes, sandbox, as: 'renter' })
  const tryAgain = await screen.findByRole('button', { name: 'Try again' }, { timeout: 5000 })
  expect(screen.queryByText('No activity yet')).toBeNull()
  failing = false
  fireEvent.press(tryAgain)
  await see('Cancellation refund')

  loseConnection()
  // Not awaited, since the failure is looked for on the screen. The movements read before have to
  // outlast it.
  void queryClient.refetchQueries({ queryKey: ['wallet'] })
  expect(await screen.findByText(/No connection/, {}, { timeout: 5000 })).toBeOnTheScreen()
  await see('Cancellation refund')
})
