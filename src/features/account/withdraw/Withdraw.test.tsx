/*
 * Goes through withdrawals from typing an amount to the money's end, mostly to prove that a lost
 * or late answer doesn't send the same money twice. The tests open the form with a set balance,
 * disturb the network or the server at a chosen moment, then often count the payouts the sandbox
 * has made. That count is the real measure, as the text on the screen wouldn't tell one withdrawal
 * from two. Whether people have seen an earlier payout decides if the same amount counts as a new
 * one.
 */
import { router } from 'expo-router'

import { isToldOnScreen } from '@/core/realtime/toldOnScreen'
import { kes } from '@/rules'
import { fail, payoutsOf, sendOff } from '@sandbox/payments/payouts'
import { personId, type Role } from '@sandbox/people/seed'
import {
  act,
  createSandbox,
  cutDuring,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { pass, press, see, standIn } from '@test/person'

import { WalletScreen } from '../wallet/WalletScreen'
import { Withdraw } from './Withdraw'

// Some tests switch to a fake clock, which mustn't reach the next one.
afterEach(() => void jest.useRealTimers())

const routes = { withdraw: Withdraw, wallet: WalletScreen, index: standIn('Elsewhere') }

async function openForm(role: Role, walletCents: number) {
  const sandbox = createSandbox()
  const { world } = sandbox
  // Set before the app opens: payouts stay under way until a test calls sendOff or fail, and the
  // form reads the balance below from the start.
  world.controls.promptsWait = true
  world.people.get(personId(role))!.record.wallet_balance_cents = walletCents
  await openApp('/withdraw', { routes, sandbox, as: role })
  const amount = await screen.findByLabelText('Amount (KES)')
  return { sandbox, world, type: (text: string) => fireEvent.changeText(amount, text), amount }
}

const button = (name: string) => screen.getByRole('button', { name })

/** The server does what is asked for; its answer comes once it is let through. */
function holdAnswer() {
  const { fetch } = globalThis
  let arrive = () => {}
  // The promise runs its callback at once, so arrive is the real resolve before anyone can call
  // it.
  const isLate = new Promise<void>((resolve) => (arrive = resolve))
  globalThis.fetch = async (input, init) => {
    // The request goes through first, so the payout exists on the server while the screen still
    // waits.
    const answer = await fetch(input, init)
    if (String(input).endsWith('/withdraw')) await isLate
    return answer
  }
  return () => act(async () => arrive())
}

// A row holds role, typed text, button title and problem, with KES 2,000 in the wallet. An owner
// pays a fee, so 2,000 leaves 1,970; a renter gets the full amount.
test.each<[Role, string, string, string | null]>([
  ['owner', '2,000', 'Withdraw KES 1,970', null],
  ['owner', '500', 'Withdraw KES 492', null],
  ['renter', '500', 'Withdraw KES 500', null],
  ['renter', '499', 'Withdraw KES 499', 'Minimum withdrawal is KES 500.'],
  ['renter', '2,001', 'Withdraw KES 2,001', 'More than your available balance.'],
  ['owner', '9'.repeat(13), 'Withdraw KES 9,999,999,999,999', 'More than your available balance.'],
  ['renter', '', 'Withdraw KES 0', null],
])('%s types “%s”', async (role, text, title, problem) => {
  const { type } = await openForm(role, kes(2000))
  type(text)
  if (problem) await see(`⚠️ ${problem}`)
  if (problem || !text) expect(button(title)).toBeDisabled()
  else expect(button(title)).toBeEnabled()
})

test('the money is followed until M-Pesa has it, also when the first answer got lost', async () => {
  const { sandbox, world, amount } = await openForm('renter', 123_456)
  // Of KES 1,234.56 the 56 cents stay behind, as whole shillings are withdrawn.
  await press('Withdraw everything')
  expect(amount).toHaveDisplayValue('1234')

  // Answers to POST are lost while those to GET still arrive, which is how the payout can be
  // found.
  loseAnswers(/withdraw|payouts/, 'POST')
  await press('Withdraw KES 1,234')
  await see('Sending to M-Pesa…')
  expect(payoutsOf(world)).toHaveLength(1)

  useSandbox(sandbox)
  // The push that tells the same stays away until the screen is left.
  expect(isToldOnScreen('/wallet')).toBe(true)
  act(() => sendOff(sandbox, payoutsOf(world)[0]!))
  await see('Sent to M-Pesa')
  await see(new RegExp(`M-Pesa receipt ${payoutsOf(world)[0]!.mpesaReceipt}`))
  await press('Done')
  await see('Withdrawal')
  expect(isToldOnScreen('/wallet')).toBe(false)
})

test('the first press that nobody answered is looked for before another one is sent', async () => {
  const { sandbox, world, type } = await openForm('renter', kes(5000))
  type('2000')
  const { fetch } = globalThis
  let isCut = false
  // The first withdrawal reaches the server before the line is cut. From then on each request
  // fails, so looking for the payout fails, too.
  globalThis.fetch = async (input, init) => {
    if (isCut) throw new TypeError('Network request failed')
    const answer = await fetch(input, init)
    if (init?.method !== 'POST' || !String(input).includes('withdraw')) return answer
    isCut = true
    throw new TypeError('Network request failed')
  }
  await press('Withdraw KES 2,000')
  await see(/No connection/)
  useSandbox(sandbox)
  // Even then, what has left is told as it is.
  type('1000')
  await press('Withdraw KES 1,000')
  await see(/KES 2,000 is being sent/)
  expect(payoutsOf(world)).toHaveLength(1)
})

// lookMs is set against the second that useNoteSeen waits: 1000 lets it note the payout, 0 leaves
// too soon, and the page Elsewhere notes nothing. Once noted, a second payout is made; otherwise
// the first is shown again.
test.each([
  ['sent again, if people have seen the first in their wallet', '/wallet', 'PAYOUTS', 1000, 2],
  ['not sent again, if they were gone before they could read it', '/wallet', 'PAYOUTS', 0, 1],
  ['not sent again, if they haven’t looked', '/', 'Elsewhere', 1000, 1],
] as const)('after a lost answer, as much is %s', async (_, address, text, lookMs, times) => {
  jest.useFakeTimers()
  const { sandbox, world, type } = await openForm('renter', kes(5000))
  type('2000')
  cutDuring(/withdraw$/)
  await press('Withdraw KES 2,000')
  await see(/No connection/)
  // The form is left while still offline; one that stays open finds the payout by itself, as the
  // next test shows.
  act(() => router.replace('/'))
  useSandbox(sandbox)
  act(() => router.replace(address))
  await see(text)
  await pass(lookMs)
  act(() => router.replace('/withdraw'))
  fireEvent.changeText(await screen.findByLabelText('Amount (KES)'), '2000')
  await press('Withdraw KES 2,000')
  await see(/KES 2,000 is being sent/)
  expect(payoutsOf(world)).toHaveLength(times)
})

test('once the first is told without its answer, as much can be sent again', async () => {
  jest.useFakeTimers()
  const { sandbox, world, type } = await openForm('renter', kes(5000))
  type('2000')
  cutDuring(/withdraw$/)
  await press('Withdraw KES 2,000')
  await see(/No connection/)
  useSandbox(sandbox)
  // No press in between: the open form finds out within the minute. Having shown the payout, it no
  // longer holds back the same amount.
  await pass(60_000)
  await see(/KES 2,000 is being sent/)
  act(() => router.replace('/'))
  act(() => router.replace('/withdraw'))
  fireEvent.changeText(await screen.findByLabelText('Amount (KES)'), '2000')
  await press('Withdraw KES 2,000')
  await see(/KES 2,000 is being sent/)
  expect(payoutsOf(world)).toHaveLength(2)
})

test('whoever looks into their wallet before the answer is there sends it once', async () => {
  const { world, type } = await openForm('renter', kes(5000))
  type('2000')
  const arrive = holdAnswer()
  await press('Withdraw KES 2,000')
  // Leaving any sooner could come before the request has reached the server.
  await waitFor(() => expect(payoutsOf(world)).toHaveLength(1))
  // Push keeps the form mounted below, so going back returns to the one that asked.
  act(() => router.push('/wallet'))
  await see('PAYOUTS')
  await arrive()
  act(() => router.back())
  await see(/KES 2,000 is being sent/)
  expect(payoutsOf(world)).toHaveLength(1)
})

test('whoever begins anew before they could read that it has left sends it once', async () => {
  const { world, type } = await openForm('renter', kes(5000))
  type('2000')
  const arrive = holdAnswer()
  await press('Withdraw KES 2,000')
  await waitFor(() => expect(payoutsOf(world)).toHaveLength(1))
  act(() => router.push('/wallet'))
  await see('PAYOUTS')
  await arrive()
  // A second form above the first. The first may know the payout by now, but out of sight that
  // doesn't count as read, since useNoteSeen waits until its page is in front.
  act(() => router.push('/withdraw'))
  fireEvent.changeText(await screen.findByLabelText('Amount (KES)'), '2000')
  await press('Withdraw KES 2,000')
  await see(/KES 2,000 is being sent/)
  expect(payoutsOf(world)).toHaveLength(1)
})

test('whoever goes back before the answer is there reads in their wallet that it is on its way', async () => {
  const { world, type } = await openForm('renter', kes(5000))
  type('2000')
  const arrive = holdAnswer()
  await press('Withdraw KES 2,000')
  await waitFor(() => expect(payoutsOf(world)).toHaveLength(1))
  // The list can't be read, so the Queued line has to come from the withdrawal's own answer.
  loseAnswers(/payouts$/, 'GET')
  act(() => router.replace('/wallet'))
  await arrive()
  await see(/^Queued · /)
})

test.each([
  ['as much', '2000'],
  ['less', '1000'],
])(
  'whoever goes back before the answer is there, and asks for %s, has sent it once',
  async (_, more) => {
    const { world, type } = await openForm('renter', kes(5000))
    const open = async (amount: string) => {
      act(() => router.replace('/withdraw'))
      fireEvent.changeText(await screen.findByLabelText('Amount (KES)'), amount)
    }
    type('2000')
    const arrive = holdAnswer()
    await press('Withdraw KES 2,000')
    await waitFor(() => expect(payoutsOf(world)).toHaveLength(1))
    act(() => router.replace('/'))
    await open(more)
    // The press comes while the first answer is still held. Whatever the amount, the first payout
    // is shown and no second one made.
    await press(/^Withdraw KES/)
    await arrive()
    await see(/KES 2,000 is being sent/)
    expect(payoutsOf(world)).toHaveLength(1)

    // Of that one they know by now.
    act(() => router.replace('/'))
    await open('2000')
    await press('Withdraw KES 2,000')
    await see(/KES 2,000 is being sent/)
    expect(payoutsOf(world)).toHaveLength(2)
  },
)

test('a refusal shows what is there, though it left on another phone', async () => {
  const { world, type } = await openForm('renter', kes(5000))
  type('2000')
  // Changed on the server alone: the form still reckons with KES 5,000 and lets the press through.
  // After the refusal it reads the balance again, and 2,000 is then more than 700.
  world.people.get(personId('renter'))!.record.wallet_balance_cents = kes(700)
  await press('Withdraw KES 2,000')
  await see('KES 700')
  await see('⚠️ More than your available balance.')
})

test('a number is confirmed first, and money that couldn’t be sent is back', async () => {
  const { sandbox, world, type } = await openForm('photographer', kes(5000))
  type('2000')
  expect(button('Withdraw KES 1,970')).toBeDisabled()
  loseAnswers(/send-code/)
  await press('Text me a code')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Text me a code')
  const code = await screen.findByLabelText('Code')
  // The newest code, as the request whose answer got lost may have made one as well.
  fireEvent.changeText(code, world.codes.at(-1)!.code)
  await press('Confirm')
  await waitFor(() => expect(button('Withdraw KES 1,970')).toBeEnabled())
  expect(screen.queryByText('Confirm your phone first')).toBeNull()

  await press('Withdraw KES 1,970')
  await see('Sending to M-Pesa…')
  act(() => fail(sandbox, payoutsOf(world)[0]!, 'NOT_MPESA_NUMBER'))
  await see(/isn’t registered for M-Pesa.*The money is back in your ZUVO wallet\./)
})

test('while payouts are paused, the money stays in the wallet and can be sent afterwards', async () => {
  const { world, type } = await openForm('renter', kes(5000))
  world.controls.payoutsPaused = true
  type('2000')
  await press('Withdraw KES 2,000')
  await see(/Withdrawals are paused for a short while\. Your money is safe in your wallet/)
  expect(payoutsOf(world)).toHaveLength(0)
  world.controls.payoutsPaused = false
  await press('Withdraw KES 2,000')
  await see('Sending to M-Pesa…')
  expect(payoutsOf(world)).toHaveLength(1)
})
