import type { FamilyAccount } from '@/core/api/records/family'
import { refresh } from '@/core/cache/refresh'
import { clearToasts } from '@/core/ui/toast'
import { kes, MINUTE_MS } from '@/rules'
import { placeOf } from '@sandbox/families/families'
import { withPhone } from '@sandbox/people/people'
import { personId, type Role } from '@sandbox/people/seed'
import { openSandbox } from '@sandbox/testClient'
import { act, fireEvent, loseAnswers, openApp, screen, useSandbox, waitFor } from '@test/openApp'
import { button, goBack, heard, press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { AddAdult } from './add/AddAdult'
import { OpenTeen } from './add/OpenTeen'
import { Family } from './home/Family'
import { FamilyMember } from './relative/FamilyMember'
import { FamilyStatementScreen } from './statement/FamilyStatementScreen'

const routes = {
  'family/index': Family,
  'family/[id]': FamilyMember,
  'family/add': AddAdult,
  'family/teen': OpenTeen,
  'family/statement': FamilyStatementScreen,
}
type Sandbox = ReturnType<typeof openSandbox>
const open = (as: Role, sandbox: Sandbox = openSandbox(), address = '/family') =>
  openApp(address, { routes, sandbox, as })

const type = async (label: string | RegExp, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

const gone = (text: string | RegExp) =>
  waitFor(() => expect(screen.queryByText(text)).not.toBeOnTheScreen())

test('a parent approves by M-Pesa, also again after a wrong PIN, and once after a lost answer', async () => {
  const sandbox = openSandbox()
  const { queryClient } = await open('parent', sandbox)
  await see(/^Zawadi Njeri asks you to pay KES/)
  await see(/^Chui Padel · .* — over their limit per booking\.$/)
  loseAnswers(/approve$/)
  await press('Approve')
  await press('Pay with M-Pesa')
  useSandbox(sandbox)
  await see('Check your phone')
  await see('Waiting for your M-Pesa payment…')
  expect(screen.queryByRole('button', { name: 'Approve' })).toBeNull()
  expect(sandbox.world.prompts).toHaveLength(1)

  await sandbox.call(`/sandbox/prompts/${sandbox.world.prompts[0]?.id}`, { answer: 'wrong_pin' })
  await act(() => refresh(queryClient, 'family'))
  await see(/You can approve it again\.$/)
  expect(screen.queryByText('Check your phone')).toBeNull()
  await press('Approve')
  await press('Pay with Visa •••• 4010')
  await see(/^You’ve paid KES .* for Zawadi Njeri$/)
  await gone(/asks you to pay/)
  expect(heard()).toEqual(['0 requests waiting for you'])
  expect([...sandbox.world.requests.values()].at(-1)?.status).toBe('approved')
})

test('what a card has paid shows no lost connection, however bad the line is', async () => {
  await open('parent')
  loseAnswers(/approve$/)
  await press('Approve')
  await press('Pay with Visa •••• 4010')
  await gone(/asks you to pay/)
  await button('Change card')
  expect(screen.queryByText(/No connection/)).toBeNull()
})

test('a parent who is asked how to pay, and doesn’t say, pays nothing', async () => {
  const sandbox = openSandbox()
  await open('parent', sandbox)
  for (const leave of [goBack, () => press('Cancel')]) {
    await press('Approve')
    await see(/^Pay KES .*\?$/)
    await leave()
    await button('Approve')
  }
  expect([...sandbox.world.requests.values()].at(-1)?.status).toBe('waiting')
})

test.each([
  ['', 0],
  [', also if the first try got lost', 1],
])(
  'a parent who approves what was given up meanwhile reads that it was too late%s',
  async (_, lost) => {
    clearToasts()
    const sandbox = openSandbox()
    await open('parent', sandbox)
    await see(/^Zawadi Njeri asks you to pay KES/)
    const [request] = [...sandbox.world.requests.values()].filter(
      ({ status }) => status === 'waiting',
    )
    await sandbox.appOf('teen')('POST', `/bookings/${request?.bill.id}/cancel`, {})
    let left = lost
    const fetch = (sent: Request) => {
      if (sent.url.endsWith('/approve') && left-- > 0) throw new TypeError('Network request failed')
      return sandbox.fetch(sent)
    }
    useSandbox({ ...sandbox, fetch })
    await press('Approve')
    await press('Pay with M-Pesa')
    await gone(/asks you to pay/)
    await see(/This request ran out of time — the hold was released\./)
    expect(sandbox.world.prompts).toHaveLength(0)
  },
)

test('an adult sees who pays for them and on what terms, and leaves', async () => {
  const sandbox = openSandbox()
  await open('attendant', sandbox)
  await see('WANJIKU NJERI PAYS')
  await see(/ left this month$/)
  await see(/^KES .* of KES 5,000 used\. For sport & fitness, parking, classes\.$/)
  await see(/it goes through straight away\. Over the limit, they’re asked\.$/)
  expect(screen.queryByText(/^PEOPLE YOU PAY FOR/)).toBeNull()
  await press('Leave this family')
  await press('Leave')
  await see('PEOPLE YOU PAY FOR (0/6)')
  expect(placeOf(sandbox.world, personId('attendant'))).toBeUndefined()
})

test('a teen can’t leave, and isn’t told that nobody pays when that can’t be asked', async () => {
  const sandbox = openSandbox()
  await open('teen', sandbox)
  await see(/ at places that welcome under-18s\.$/)
  expect(screen.queryByRole('button', { name: 'Leave this family' })).toBeNull()
  screen.unmount()
  sandbox.world.controls.failing = true
  await open('teen', sandbox)
  await button('Try again')
  expect(screen.queryByText(/^Nobody pays/)).toBeNull()
})

test('an adult is invited once, whatever becomes of the answer, and accepts', async () => {
  const sandbox = openSandbox()
  await open('carHost', sandbox)
  await press('Add an adult')
  expect(await button('Send invite')).toBeDisabled()
  await type('Their phone number', '0710 000 004')
  await type('Monthly limit (KES)', '2,500')
  await type('Limit per booking (KES, optional)', '12.5')
  await see('Check the limits.')
  await type('Limit per booking (KES, optional)', '')
  loseAnswers(/members$/)
  await press('Send invite')
  await see('INVITED')
  useSandbox(sandbox)
  await see('KES 0 of KES 2,500 this month')
  const { relatives } = sandbox.world.families.get(personId('carHost'))!
  expect(relatives).toMatchObject([{ monthlyLimitCents: kes(2500), bookingLimitCents: null }])
  screen.unmount()

  await open('newcomer', sandbox)
  await see('Esther Chebet wants to pay for your bookings')
  await see(/^Up to KES 2,500 a month\./)
  await press('Accept')
  await see('ESTHER CHEBET PAYS')
})

test('a parent opens an account for their child', async () => {
  const sandbox = openSandbox()
  await open('carHost', sandbox)
  await press('Open an account for my child (13–17)')
  await type('Your child’s phone number', '0700 123 456')
  loseAnswers(/teens\/code$/)
  await press('Send a code to their phone')
  await see(/No connection/)
  useSandbox(sandbox)
  slowDown(/teens\/code$/, 300)
  await press('Send a code to their phone')
  expect(screen.getByLabelText('Your child’s phone number')).toBeDisabled()
  await press('Send a new code')
  await see(/Wait 60s before/)
  sandbox.pass(MINUTE_MS)
  await press('Send a new code')
  await see('New code sent to +254 7** *** 456')
  await type(/^Code sent to /, sandbox.world.codes.at(-1)?.code ?? '')
  await type('Their full name', 'Kip Rono Chebet')
  await type('A first password for them', 'padel-2027')
  await type('Date of birth (YYYY-MM-DD)', '2011-4-23')
  await see('Type their date of birth, like 2011-04-23.')
  await type('Date of birth (YYYY-MM-DD)', '2011-04-23')
  await see('Agree as their parent or guardian.')
  fireEvent(screen.getByLabelText('I agree'), 'valueChange', true)
  await press('Open the account')
  await see(/^Kip can now sign in/)
  await press('OK')
  await see('TEEN · 15')
  expect(withPhone(sandbox.world, '+254700123456')?.record.teen).toBe(true)
})

test('a parent pauses somebody, changes one limit, and ends it', async () => {
  const sandbox = openSandbox()
  const zawadi = placeOf(sandbox.world, personId('teen'))!.relative
  await open('parent', sandbox)
  await press(/^Zawadi Njeri/)
  await press('Pause for now')
  await button('Resume')
  await see(/^Paused for now\. /)
  expect(zawadi.status).toBe('paused')
  // Changed on another phone meanwhile, this stays, though it hasn't been read here.
  await sandbox.appOf('parent')('PATCH', `/family/members/${zawadi.id}`, {
    monthly_limit_kes: 6000,
    booking_limit_kes: 900,
    groups: ['sports', 'classes'],
    over_limit: 'ask',
  })
  await type('Monthly limit (KES)', '')
  await press('Save')
  await see(/^No monthly limit · up to KES 900 a booking/)
  expect(zawadi.groups).toEqual(['sports', 'classes'])

  await press(/^Zawadi Njeri/)
  await press('Close their account')
  loseAnswers(/members\/.+$/, 'DELETE')
  await press('Close account')
  await see('PEOPLE YOU PAY FOR (1/6)')
  expect(sandbox.world.people.get(personId('teen'))?.closedAt).toBeDefined()
})

test('a parent can ask again for bookings that couldn’t be read', async () => {
  const sandbox = openSandbox()
  await open('parent', sandbox)
  await see(/^PEOPLE YOU PAY FOR/)
  loseAnswers(/activity$/)
  await press(/^Zawadi Njeri/)
  await button('Try again')
  useSandbox(sandbox)
  await press('Try again')
  await see('WHAT THEY BOOKED ON YOU')
})

test('the statement tells each month from the others, and why it can’t be shown', async () => {
  const sandbox = openSandbox()
  const account = await sandbox.appOf('parent')<FamilyAccount>('GET', '/family')
  const spent = account.members.reduce((sum, one) => sum + one.spent_this_month_cents, 0)
  await open('parent', sandbox, '/family/statement')
  await see(`KES ${(spent / 100).toLocaleString('en')} paid`)
  await see(/^Zawadi Njeri · KES .* of KES 6,000$/)
  await press('November 2026')
  await see('November 2026, after refunds and teammates’ shares.')
  expect(screen.queryByText(/^Ruth Akinyi/)).toBeNull()
  sandbox.world.controls.failing = true
  await press('December 2026')
  await button('Try again')
})
