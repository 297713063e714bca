/*
 * Runs the company page against a sandbox server and checks that each intended top-up is asked for
 * and paid once, even when answers get lost, prompts run out or somebody else pays meanwhile. Each
 * test starts with openWallet, then presses what is on the screen and decides through answer when
 * and how a phone prompt ends. The outcome is read both from the screen and from the sandbox's own
 * wallet, prompts and card pages. The last two tests turn to the settings and the statement.
 */
import { router } from 'expo-router'

import type { CompanyAccount } from '@/core/api/records/company'
import { refresh } from '@/core/cache/refresh'
import { kes, STK_RESEND_AFTER_MS } from '@/rules'
import { companyId } from '@sandbox/companies/seed'
import { payIntoCompany } from '@sandbox/companies/wallet'
import { answerPrompt } from '@sandbox/payments/payers'
import { personId } from '@sandbox/people/seed'
import { beforeAllBookings } from '@sandbox/testClient'
import type { PromptAnswer } from '@sandbox/world'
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
import { button, press, see } from '@test/person'

import { Company } from '../overview/Company'

const FREIGHT = companyId('freight')

/**
 * Opens the freight company as its approver and returns once the wallet is on the screen. The
 * company handed back is the sandbox's own object, so walletCents changes in place as payments
 * arrive, and a test has to note the balance beforehand to compare.
 */
async function openWallet(changes: Partial<CompanyAccount> = {}) {
  const sandbox = createSandbox()
  beforeAllBookings(sandbox.world)
  // Leaves prompts open until a test answers them, which gives it time to act between the request
  // and the payment.
  sandbox.world.controls.promptsWait = true
  const company = sandbox.world.companies.get(FREIGHT)!
  // Has to come before openApp, because the page reads the company as it opens.
  Object.assign(company, changes)
  const { queryClient } = await openApp(`/company/${FREIGHT}`, {
    routes: { 'company/[id]': Company, me: () => null },
    sandbox,
    as: 'approver',
  })
  await see('COMPANY WALLET')
  // Picks the newest prompt that is still open, so with two of them a second call reaches the
  // older one. One must be open when this is called.
  const answer = (how: PromptAnswer = 'paid') => {
    const prompt = sandbox.world.prompts.findLast(({ status }) => status === 'open')!
    answerPrompt(sandbox.world, prompt, how)
  }
  return { sandbox, company, answer, queryClient }
}

test('a top-up whose answer got lost goes on with the prompt that is open, and arrives once', async () => {
  const { sandbox, company, answer } = await openWallet()
  const before = company.walletCents
  loseAnswers(/topup$/)
  await press('Top up KES 10,000')
  await see(/connection/i)
  // Brings back a server whose answers arrive, with the same world behind it, so the prompt from
  // the first press is still there.
  useSandbox(sandbox)
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
  // The request had got through although its answer didn't, so a second prompt here would mean
  // asking for the money twice.
  expect(sandbox.world.prompts).toHaveLength(1)
  answer()
  await see('✓ Top-up received')
  expect(company.walletCents).toBe(before + kes(10_000))
})

test('a top-up that got through without an answer isn’t sent twice, with or without keys', async () => {
  const { sandbox, company, answer } = await openWallet()
  const before = company.walletCents
  // The other tests have a server that knows a request again by its key. Not every one does.
  const fetch = (request: Request) => {
    // Without the key the server can't match the two requests by it, so the page has to find out
    // by itself that the first got through.
    request.headers.delete('idempotency-key')
    return sandbox.fetch(request)
  }
  useSandbox({ ...sandbox, fetch })
  loseAnswers(/topup$/)
  await press('Top up KES 10,000')
  await see(/connection/i)
  // Paid while the page still believes that the request failed.
  answer()
  // The working connection has to drop the key as well, or the second press would be tested under
  // easier terms than the first.
  useSandbox({ ...sandbox, fetch })
  await press('Top up KES 10,000')
  await see('✓ Top-up received')
  expect(sandbox.world.prompts).toHaveLength(1)
  expect(company.walletCents).toBe(before + kes(10_000))
})

test('as much can be put in again, once the first is seen there after all', async () => {
  const { sandbox, company, answer } = await openWallet()
  const before = company.walletCents
  cutDuring(/topup$/)
  await press('Top up KES 10,000')
  await see(/connection/i)
  // Leaving the page takes the wallet off the screen, so the payment comes in while nothing there
  // is waiting for it.
  act(() => router.replace('/me'))
  answer()
  useSandbox(sandbox)
  act(() => router.replace(`/company/${FREIGHT}`))
  // The first payment now shows among the movements, which settles it. The next press for the same
  // amount is therefore a new wish and gets its own prompt.
  await see('+KES 10,000')
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
  answer()
  await see('✓ Top-up received')
  expect(company.walletCents).toBe(before + kes(20_000))
})

// With null the first prompt stays open and the second press goes on with it, so there is one.
// After "cancelled" that prompt is finished, and the second press has to make another.
test.each([
  ['is asked for once', null, 1],
  ['is asked for again after it was cancelled', 'cancelled', 2],
] as const)(
  'a top-up whose answer got lost while people are looked after %s',
  async (_, how, times) => {
    const { sandbox, answer } = await openWallet()
    cutDuring(/topup$/)
    await press('Top up KES 10,000')
    await see(/connection/i)
    useSandbox(sandbox)
    // Pausing somebody changes the same company in between, and that must not make the page forget
    // the top-up it got no answer for.
    await press('People')
    await press('Pause Faith Achieng')
    const pause = (await screen.findAllByRole('button', { name: 'Pause' })).at(-1)!
    await act(async () => fireEvent.press(pause))
    // The button for resuming shows that the pause has gone through before the test goes on.
    await button('Resume Faith Achieng')
    if (how) answer(how)
    // Sooner, the server knows by itself that the prompt is for the same.
    for (const attempt of sandbox.world.attempts.values()) attempt.at -= STK_RESEND_AFTER_MS
    await press('Wallet')
    await press('Top up KES 10,000')
    await see(/^Check your phone/)
    expect(sandbox.world.prompts).toHaveLength(times)
  },
)

test('what was paid from another phone, and isn’t seen here yet, isn’t asked for again', async () => {
  const { sandbox, company } = await openWallet()
  const { full_name: notes } = sandbox.world.people.get(personId('approver'))!.record
  // Paid straight into the wallet without any prompt of this page. The notes carry the approver's
  // own name, as against the colleague's name in a later test, where the payment must not count.
  payIntoCompany(sandbox.world, company.id, {
    amountCents: kes(10_000),
    type: 'topup',
    channel: 'mpesa',
    notes: notes ?? '',
  })
  await press('Top up KES 10,000')
  await see('✓ Top-up received')
  // The press found the payment instead of sending a prompt.
  expect(sandbox.world.prompts).toHaveLength(0)
  // They know of it now.
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
})

test('what has arrived by M-Pesa can be paid once more by card', async () => {
  const { sandbox, answer } = await openWallet()
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
  answer()
  await see('✓ Top-up received')
  await press('💳 Card')
  await press(/^Pay KES [\d,]+ by card$/)
  await see(/^Checking your card payment/)
  // The same amount has just arrived by M-Pesa, yet a card page opens: switching the method starts
  // a payment of its own.
  expect(sandbox.world.cardPages.size).toBe(1)
})

test('a colleague’s top-up doesn’t count as one’s own that was cancelled', async () => {
  const { sandbox, company, answer, queryClient } = await openWallet()
  const { world } = sandbox
  loseAnswers(/topup$/)
  await press('Top up KES 10,000')
  await see(/connection/i)
  useSandbox(sandbox)
  answer('cancelled')
  const ten = { amountCents: kes(10_000), type: 'topup', channel: 'mpesa' } as const
  payIntoCompany(world, company.id, { ...ten, notes: 'Peter Kamau' })
  // Makes the page load the colleague's payment. It has the right amount, type and channel and
  // differs in the name alone, so a match that ignored the name would show it as received.
  await act(() => refresh(queryClient, 'company', company.id))
  expect(screen.queryByText('✓ Top-up received')).toBeNull()
  // Theirs was cancelled, so this press asks anew.
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
  // One is the cancelled prompt, the other the new one.
  expect(world.prompts).toHaveLength(2)
})

test('money that has arrived since the page was read isn’t asked for again', async () => {
  const { sandbox, company } = await openWallet()
  const { world } = sandbox
  const { record } = world.people.get(personId('approver'))!
  const ten = { amountCents: kes(10_000), type: 'topup', channel: 'mpesa' } as const
  // Arrives after the page has loaded the company and nothing refreshes it, so the press itself
  // has to look for the payment.
  payIntoCompany(world, company.id, { ...ten, notes: record.full_name ?? '' })
  await press('Top up KES 10,000')
  await see('✓ Top-up received')
  expect(world.prompts).toHaveLength(0)
  // Once shown as received, that payment has been counted and can't stand for another top-up, so
  // the same amount now brings a prompt.
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
})

test('a top-up that is paid late isn’t asked for again', async () => {
  const { sandbox, answer } = await openWallet()
  const { world } = sandbox
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
  const [prompt] = world.prompts
  // Only the attempt runs out; the prompt stays open and can still be paid, which is what makes a
  // late payment possible.
  for (const attempt of world.attempts.values()) attempt.status = 'expired'
  await see(/Payment didn’t go through/)
  answer()
  await press('Top up KES 10,000')
  await see('✓ Top-up received')
  // Comparing with the whole list shows both that the first prompt is still the one there and that
  // no other was added.
  expect(world.prompts).toEqual([prompt])
})

test('nor is it when another one was cancelled meanwhile', async () => {
  const { sandbox, answer } = await openWallet()
  const { world } = sandbox
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
  for (const attempt of world.attempts.values()) attempt.status = 'expired'
  await see(/Payment didn’t go through/)
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
  // This reaches the second prompt, the newest open one. The next call to answer then pays the
  // first, which was never closed.
  answer('cancelled')
  await see(/Payment cancelled/)
  answer()
  await press('Top up KES 10,000')
  await see('✓ Top-up received')
  // The third press added none, as the late payment of the first prompt was found.
  expect(world.prompts).toHaveLength(2)
})

test('after a top-up, another way to pay brings the same amount again', async () => {
  const { answer, company } = await openWallet()
  const before = company.walletCents
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
  answer()
  await see('✓ Top-up received')
  await press('💳 Card')
  // Back on M-Pesa, the received top-up has been given up twice over, so the next press starts
  // afresh instead of pointing to the old payment.
  await press('📱 M-Pesa')
  await press('Top up KES 10,000')
  await see(/^Check your phone/)
  answer()
  await see('✓ Top-up received')
  expect(company.walletCents).toBe(before + kes(20_000))
})

test('the company’s rules are saved as people mean them, and a full wallet keeps it from closing', async () => {
  const { company } = await openWallet()
  await press('Settings')
  // The comma is part of the test: "1,500" has to be read as KES 1,500, and the emptied monthly
  // limit below has to be saved as none.
  fireEvent.changeText(await screen.findByLabelText('Default limit per booking (KES)'), '1,500')
  fireEvent.changeText(screen.getByLabelText('Default monthly limit per person (KES)'), '')
  fireEvent.changeText(screen.getByLabelText('Cost centres'), 'Sales, , Board ')
  await press('🚗 Cars')
  // Another admin is at it too.
  company.approvalOverCents = kes(800)
  // The approval limit was changed behind the page's back and not edited in it, so it survives
  // only because saving reads the company again first.
  await press('Save settings')
  await see('Saved ✓')
  expect(company).toMatchObject({
    approvalOverCents: kes(800),
    bookingLimitCents: kes(1500),
    monthlyLimitCents: null,
    costCentres: ['Sales', 'Board'],
    allowedKinds: ['car'],
  })
  // The money left in the wallet is what keeps the button for deleting disabled.
  await see(/^The wallet still has KES/)
  expect(await button('Delete company')).toBeDisabled()
})

test('a month’s statement adds up to what is there', async () => {
  await openWallet()
  await press('Statement')
  await see('Closing balance')
  // The figure can stand in more than one row, such as the opening and the closing balance, so a
  // lookup that allows a single match could throw.
  await waitFor(() => expect(screen.getAllByText('KES 60,000').length).toBeGreaterThan(0))
  await see('No company bookings this month.')
})
