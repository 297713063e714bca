/*
 * Checks what leaves a wallet for M-Pesa, what it costs, and what comes back when it fails. Each
 * test gives one person an exact balance through `openBank`, withdraws over the API, and then lets
 * the clock run or fails the payout by hand. Most sums are in cents, with odd ones chosen to show
 * what stays behind when only whole shillings can go.
 */
import type { Payout, Payouts, WalletSummary } from '@/core/api/records/wallet'
import { DAY_MS, kes } from '@/rules'

import type { Role } from '../people/seed'
import { openSandbox, tuesdayAt } from '../testClient'
import { fail, payoutsOf, type PayoutFailure } from './payouts'

/**
 * Long enough for a pending payout to be sent without anybody deciding on it.
 */
const A_MOMENT_MS = 6000

function openBank(role: Role, walletCents: number) {
  const bank = openSandbox()
  const { world, appOf, personOf } = bank
  const { record } = personOf(role)
  // Set on the record itself, so this money has no line of its own among the wallet's
  // transactions.
  record.wallet_balance_cents = walletCents
  const app = appOf(role)
  const withdraw = (amount_cents: number, more?: object) =>
    app<Payout>('POST', '/wallet/withdraw', { amount_cents, ...more })
  const failLast = (reason: PayoutFailure) => {
    // Payouts are kept in the order they were made, so the last is the one just asked for.
    const last = payoutsOf(world).at(-1)
    if (last) fail(bank, last, reason)
  }
  const payouts = async () => (await app<Payouts>('GET', '/payouts')).payouts
  return { ...bank, app, record, withdraw, failLast, payouts }
}

test('owners pay for having their money at once, and have all of it back when that fails', async () => {
  const { app, record, withdraw, failLast, payouts, pass, world } = openBank('owner', kes(5000))
  const sent = await withdraw(kes(2000))
  // All KES 2,000 leave the wallet, of which 30 are the fee and 1,970 are sent.
  expect(sent).toMatchObject({ status: 'pending', feeAmount: kes(30), netAmount: kes(1970) })
  expect(record.wallet_balance_cents).toBe(kes(3000))
  failLast('MPESA_LIMIT')
  expect(record.wallet_balance_cents).toBe(kes(5000))
  expect(await payouts()).toMatchObject([{ status: 'failed' }])
  const { transactions } = await app<WalletSummary>('GET', '/wallet')
  // Newest first. Going out, the fee and the rest are two lines; coming back they are one: 1,970 +
  // 30 = 2,000.
  expect(transactions.slice(0, 3).map(({ type, amount }) => [type, amount])).toEqual([
    ['payout_reversal', kes(2000)],
    ['advance_fee', -kes(30)],
    ['withdrawal', -kes(1970)],
  ])

  // Those that failed aren't among the three of a day.
  for (let n = 0; n < 3; n++) await withdraw(kes(500))
  // KES 3,500 are left by now, so it's the count that refuses this one and not the balance.
  await expect(withdraw(kes(500))).rejects.toThrow('WITHDRAWAL_LIMIT')
  pass(A_MOMENT_MS)
  const [last] = await payouts()
  expect(last).toMatchObject({ status: 'completed', mpesaReceipt: expect.any(String) })
  expect(world.sent.at(-1)?.text).toContain(last?.mpesaReceipt)
  // A day later is another date, and the count starts again.
  pass(DAY_MS)
  await withdraw(kes(500))
})

// The wallet holds KES 1,234.56. So 1,235 is too much, 600.01 isn't whole shillings, and 1,000
// isn't everything. The last row asks for the right sum, 1,234, but the person still has other
// things open.
test.each<[string, number, object, string]>([
  ['less than KES 500', kes(499), {}, 'BELOW_MINIMUM_WITHDRAWAL'],
  ['more than there is', kes(1235), {}, 'INSUFFICIENT_BALANCE'],
  ['cents', kes(600) + 1, {}, 'WHOLE_SHILLINGS_ONLY'],
  ['a part on leaving', kes(1000), { closing: true }, 'CLOSING_WITHDRAWS_EVERYTHING'],
  ['without a fee as long as they stay', kes(1234), { closing: true }, 'ACCOUNT_HAS_OPEN_ITEMS'],
])('nobody withdraws %s', async (_, cents, more, code) => {
  const { record, withdraw } = openBank('owner', 123_456)
  await expect(withdraw(cents, more)).rejects.toThrow(code)
  // Every refusal comes before money moves, so the balance is untouched.
  expect(record.wallet_balance_cents).toBe(123_456)
})

test('whoever leaves has all whole shillings, without a fee, on a number that is theirs', async () => {
  // KES 123.56 is below the usual minimum, which doesn't hold for closing. 12,300 cents go and 56
  // stay.
  const { app, record, withdraw, world } = openBank('venueHost', 12_356)
  record.phone_verified = false
  await expect(withdraw(12_300, { closing: true })).rejects.toThrow('PHONE_NOT_CONFIRMED')
  await app('POST', '/users/me/phone/send-code')
  const otp = world.sent.at(-1)?.code
  await app('POST', '/users/me/phone/confirm', { otp })
  expect(await withdraw(12_300, { closing: true })).toMatchObject({
    feeAmount: 0,
    netAmount: 12_300,
  })
  expect(record.wallet_balance_cents).toBe(56)
})

test('what is above KES 100,000 waits for ZUVO', async () => {
  const { withdraw, payouts, pass } = openBank('renter', kes(200_000))
  expect(await withdraw(kes(100_001))).toMatchObject({ status: 'held' })
  // Time alone never sends a held payout, however long it waits.
  pass(DAY_MS)
  expect(await payouts()).toMatchObject([{ status: 'held' }])
})

test('on Monday mornings owners are paid out free of charge, and nobody else', async () => {
  const { app, appOf, personOf, payouts, pass } = openBank('owner', 123_456)
  const { next_weekly_payout_at } = await app<Payouts>('GET', '/payouts')
  const monday = tuesdayAt('09:00', 6)
  expect(next_weekly_payout_at).toBe(new Date(monday).toISOString())
  // The clock starts on Tuesday at 10:00, so this passes five days and 23 hours and lands exactly
  // on payday.
  pass(monday - tuesdayAt('10:00'))
  expect(await payouts()).toMatchObject([{ type: 'weekly', feeAmount: 0, netAmount: 123_400 }])
  expect(await appOf('renter')('GET', '/payouts')).toMatchObject({
    next_weekly_payout_at: null,
    payouts: [],
  })
  expect(personOf('photographer').record.wallet_balance_cents).toBeGreaterThan(0)
})
