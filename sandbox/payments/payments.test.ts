/*
 * Plays through how a renter pays for one booking: by M-Pesa prompt, by wallet, by card, and by
 * mixes of them. Each test opens its own sandbox with a fresh booking, starts an attempt over the
 * API, then answers it directly in the world, because prompts wait here. Time moves only through
 * `pass`, so holds and prompts run out exactly when a test says so. Results are read from the
 * booking's status, the attempt and the renter's wallet balance.
 */
import type { Booking } from '@/core/api/records/booking'
import type { PaymentAttempt } from '@/core/api/records/payment'
import { MINUTE_MS, SLOT_HOLD_MS } from '@/rules'

import { openSandbox, time } from '../testClient'
import type { PromptAnswer } from '../world'
import { answerCard, answerPrompt } from './payers'

/** A renter on the Pay screen, with prompts that wait for somebody to answer them. */
async function openPayment() {
  const sandbox = openSandbox()
  const { world } = sandbox
  world.controls.promptsWait = true
  const app = sandbox.appOf('renter')
  const { id, totalCharged } = await app<Booking>('POST', '/bookings', time('14:00', '15:00'))
  return {
    ...sandbox,
    totalCharged,
    pay: (body = {}) =>
      app<{ attempt_id: string }>('POST', `/payments/bookings/${id}/initiate`, body).then(
        ({ attempt_id }) => attempt_id,
      ),
    payByCard: () =>
      app<{ attempt_id: string; checkout_url: string }>('POST', `/payments/bookings/${id}/card`),
    payFromWallet: () => app('POST', `/payments/bookings/${id}/wallet`),
    attempt: (attemptId: string) => app<PaymentAttempt>('GET', `/payments/attempts/${attemptId}`),
    // An attempt and its prompt share one id, so this finds the prompt by what `pay` gave. It has
    // to come after that `pay`, as there is no prompt to find before.
    answer: (attemptId: string, answer: PromptAnswer) =>
      answerPrompt(
        world,
        world.prompts.find((prompt) => prompt.id === attemptId)!,
        answer,
      ),
    booking: () => app<Booking>('GET', `/bookings/${id}`),
    // Read straight from the stored record, with an unset balance as 0, so that tests can compare
    // it before and after a step without another request.
    balance: () => sandbox.personOf('renter').record.wallet_balance_cents ?? 0,
  }
}

test.each<[PromptAnswer, string]>([
  ['wrong_pin', 'WRONG_PIN'],
  ['cancelled', 'CANCELLED_BY_USER'],
  ['no_money', 'INSUFFICIENT_FUNDS'],
  ['phone_off', 'PHONE_UNREACHABLE'],
  ['no_answer', 'PROMPT_EXPIRED'],
])('after %s the slot is still held, and the next try pays', async (answer, code) => {
  const payment = await openPayment()
  const first = await payment.pay()
  payment.answer(first, answer)
  expect((await payment.attempt(first)).failure_code).toBe(code)
  expect((await payment.booking()).status).toBe('pending_payment')

  // A failed attempt leaves the booking in `pending_payment`, which is what lets this second try
  // go through without booking again.
  payment.answer(await payment.pay(), 'paid')
  expect((await payment.booking()).status).toBe('confirmed')
})

test('a payer who presses twice is asked once; another phone is asked too', async () => {
  const payment = await openPayment()
  const first = await payment.pay()
  // Within a minute the same phone gets the id of the open attempt back, so no second prompt goes
  // out.
  expect(await payment.pay()).toBe(first)
  expect(await payment.pay({ phone: '0722 000 111' })).not.toBe(first)
  // After a full minute the same phone may be asked anew, even though nobody has answered the
  // first prompt.
  payment.pass(MINUTE_MS)
  expect(await payment.pay()).not.toBe(first)
  await expect(payment.pay({ phone: '12345' })).rejects.toThrow('PHONE_INVALID')
})

test('how a payment went is told to its payer alone', async () => {
  const payment = await openPayment()
  const stranger = payment.appOf('keeper')
  const path = `/payments/attempts/${await payment.pay()}`
  // The refusal is the one for an attempt that doesn't exist, so a stranger doesn't learn that the
  // id is in use.
  await expect(stranger('GET', path)).rejects.toThrow('NOT_FOUND')
})

test('who pays twice has the second payment in the wallet', async () => {
  const payment = await openPayment()
  // Two phones are needed to have two open attempts: the same phone would get the first id again.
  const [own, other] = [await payment.pay(), await payment.pay({ phone: '0722000111' })]
  const before = payment.balance()
  payment.answer(own, 'paid')
  // The first payment goes to the booking and leaves the wallet as it was. The second finds
  // nothing left to pay and is credited in full.
  expect(payment.balance()).toBe(before)
  payment.answer(other, 'paid')
  expect(payment.balance()).toBe(before + payment.totalCharged)
  await expect(payment.pay()).rejects.toThrow('BOOKING_NOT_PAYABLE')
})

test('who pays after the slot went has the money in the wallet', async () => {
  const payment = await openPayment()
  const attempt = await payment.pay()
  const before = payment.balance()
  // Stops one millisecond short of the end of the hold, then steps over it, to pin down the
  // boundary: the slot is lost at exactly `SLOT_HOLD_MS`.
  payment.pass(SLOT_HOLD_MS - 1)
  expect((await payment.booking()).status).toBe('pending_payment')
  payment.pass(1)
  await expect(payment.pay()).rejects.toThrow('HOLD_EXPIRED')
  // The prompt was sent while the slot was held, and can still be paid afterwards. The booking
  // stays failed, so the money has nowhere to go but the wallet.
  payment.answer(attempt, 'paid')
  expect((await payment.booking()).status).toBe('payment_failed')
  expect(payment.balance()).toBe(before + payment.totalCharged)
})

test('a prompt answered after it timed out still pays for a slot that is held', async () => {
  const payment = await openPayment()
  const attempt = await payment.pay()
  // Six minutes outlast the prompt but not the hold, so the attempt reads as expired while the
  // booking can still be confirmed.
  payment.pass(6 * MINUTE_MS)
  expect((await payment.attempt(attempt)).status).toBe('expired')
  payment.answer(attempt, 'paid')
  expect((await payment.booking()).status).toBe('confirmed')
})

test('the wallet pays what it has, M-Pesa the rest, and an unpaid rest gives it back', async () => {
  const payment = await openPayment()
  const before = payment.balance()
  await payment.payFromWallet()
  await expect(payment.payFromWallet()).rejects.toThrow('WALLET_ALREADY_USED')
  expect(payment.balance()).toBe(0)

  // Asks only for the rest: with 1,000 in the wallet and a price of 3,000, the prompt would be for
  // 2,000. When the hold ends unpaid, the 1,000 comes back.
  await payment.pay()
  expect(payment.world.prompts[0]?.amountCents).toBe(payment.totalCharged - before)
  payment.pass(SLOT_HOLD_MS)
  expect(payment.balance()).toBe(before)
})

test('a prompt sent before the wallet paid a part takes no more than the price', async () => {
  const payment = await openPayment()
  const before = payment.balance()
  // Sent before the wallet is used, so it asks for the full price. Once it is paid, what the
  // wallet had put in is too much and returns there.
  const attempt = await payment.pay()
  await payment.payFromWallet()
  payment.answer(attempt, 'paid')
  expect((await payment.booking()).status).toBe('confirmed')
  expect(payment.balance()).toBe(before)
})

test('a card page pays for the booking and its own fee', async () => {
  const payment = await openPayment()
  const { attempt_id, checkout_url } = await payment.payByCard()
  const page = payment.world.cardPages.get(attempt_id)!
  expect(page.amountCents).toBeGreaterThan(payment.totalCharged)
  expect(checkout_url).toBe(`http://sandbox/sandbox/card/${attempt_id}`)
  answerCard(payment.world, page, 'declined')
  expect((await payment.attempt(attempt_id)).failure_code).toBe('CARD_DECLINED')

  // A declined card doesn't end the booking. The next try has an attempt and a page of its own, so
  // the page is looked up by the new id.
  const again = await payment.payByCard()
  answerCard(payment.world, payment.world.cardPages.get(again.attempt_id)!, 'paid')
  expect((await payment.booking()).status).toBe('confirmed')
})

test('when the host cancels, a card payer has the card’s fee back too', async () => {
  const payment = await openPayment()
  const { attempt_id } = await payment.payByCard()
  const page = payment.world.cardPages.get(attempt_id)!
  answerCard(payment.world, page, 'paid')
  // Taken after the card has paid, so the difference is the refund alone: the page's amount, which
  // is the price and the card's fee together.
  const before = payment.balance()
  await payment.appOf('owner')('POST', `/bookings/${(await payment.booking()).id}/cancel`, {})
  expect(payment.balance()).toBe(before + page.amountCents)
})
