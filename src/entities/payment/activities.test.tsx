import { Text } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { kes } from '@/rules'
import { fireEvent, openApp, screen, waitFor } from '@test/openApp'
import { press, see } from '@test/person'
import { sandboxWhere } from '@test/sandboxWhere'

import { FamilyPayButton } from './FamilyPayButton'
import { useWalletFirst } from './useWalletFirst'
import { adventureProblem, companyPaysAdventure } from './whoMayPay'

/* What the screens of activities pay with. */

test('the wallet pays first, unless the person or a company would rather', async () => {
  const Ticket = (price: Parameters<typeof useWalletFirst>[0]) => {
    const { card, fromWallet, mpesaCents, takeWallet } = useWalletFirst(price)
    const amounts = [fromWallet, mpesaCents].map((cents) => cents / 100).join(' + ')
    return (
      <>
        {card}
        <Text>{`${price.noun}: ${amounts}${takeWallet ? ' to take' : ''}`}</Text>
      </>
    )
  }
  const index = () => (
    <>
      <Ticket noun="your ticket" dueCents={kes(2000)} />
      <Ticket noun="a paid one" dueCents={kes(800)} paidCents={kes(800)} />
      <Ticket noun="a company’s" dueCents={kes(800)} company />
    </>
  )
  await openApp('/', { routes: { index }, as: 'renter' })
  await see('KES 1,250 available — KES 1,250 goes towards your ticket.')
  await see('your ticket: 1250 + 750 to take')
  await see('Paid in full.')
  await see('a paid one: 800 + 0')
  await see('a company’s: 0 + 800')
  fireEvent(screen.getByLabelText('Use my ZUVO wallet'), 'valueChange', false)
  await see('your ticket: 0 + 2000')
})

test('a family’s payer pays at once, or is waited for', async () => {
  const answers = [
    { status: 'waiting', expires_at: '2027-01-01T15:30:00+03:00' },
    { status: 'paid' },
  ]
  const sandbox = sandboxWhere('/v1/family/tickets/7/pay', () => Response.json(answers.pop()))
  const onPaid = jest.fn()
  const index = () => (
    <FamilyPayButton
      target={{ kind: 'ticket', ticketId: '7' }}
      payer="Wanjiku"
      pay={(work) => work()}
      wish={{ place: 'ticket' }}
      onPaid={onPaid}
    />
  )
  await openApp('/', { routes: { index }, sandbox, as: 'teen' })
  await press('👨‍👧 Wanjiku pays')
  await waitFor(() => expect(onPaid).toHaveBeenCalledTimes(1))
  await press('👨‍👧 Wanjiku pays')
  await see(
    'They’ve been asked; it’s held until 15:30. You’ll get a notification when they decide.',
  )
  expect(onPaid).toHaveBeenCalledTimes(1)
})

test('a company pays for the activities it allows, and those in a wellness plan', () => {
  const row = { canPay: true, allowedKinds: ['event'] } as unknown as MyCompany
  const onPlan = {
    ...row,
    isDependant: true,
    wellness: { planName: '', kinds: [{ kind: 'classes' }] },
  }
  const pays = (company: unknown) =>
    (['event', 'class', 'adventure', undefined] as const).map((kind) =>
      companyPaysAdventure(company as MyCompany, kind),
    )
  expect(pays(row)).toEqual([true, false, false, true])
  expect(pays(onPlan)).toEqual([false, true, false, false])
  expect(pays({ ...row, canPay: false })).toEqual([false, false, false, false])
})

test('only the server knows whether a company has the money, since its card may pay', () => {
  const company = { walletBalanceCents: 0 }
  const row = { company, role: 'booker', bookingLimitCents: kes(1000), monthlyLimitCents: null }
  const problem = (cents: number) => adventureProblem(row as unknown as MyCompany, 'event', cents)
  expect([kes(1000), kes(1001)].map(problem)).toEqual([null, 'OVER_BOOKING_LIMIT'])
})
