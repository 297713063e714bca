import { router } from 'expo-router'
import { Text } from 'react-native'

import { kes, MINUTE_MS } from '@/rules'
import { letIn } from '@sandbox/bookings/checkIn'
import { otherBookingId } from '@sandbox/bookings/seedKinds'
import { answerPrompt } from '@sandbox/payments/payers'
import type { Role } from '@sandbox/people/seed'
import { openSandbox, time, tuesdayAt } from '@sandbox/testClient'
import type { PromptAnswer } from '@sandbox/world'
import {
  act,
  createSandbox,
  cutDuring,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { heard, pass, see } from '@test/person'

import { BookingDetail } from '../BookingDetail'

const SHOWN_WITHIN_MS = 15_000

const routes = { 'booking/[id]': BookingDetail, index: () => <Text>Elsewhere</Text> }

/** Paid for and begun on Tuesday, with the booking open in the app. The clock moves by hand. */
async function openSession(
  sandbox: ReturnType<typeof openSandbox>,
  wanted: ReturnType<typeof time>,
  { as = 'renter', isTeen = false }: { as?: Role; isTeen?: boolean } = {},
) {
  const { id } = await sandbox.book('renter', wanted)
  sandbox.personOf('renter').record.teen = isTeen
  const booking = sandbox.world.bookings.get(id)!
  sandbox.passUntil(Date.parse(wanted.start))
  letIn(sandbox, booking)
  sandbox.world.controls.promptsWait = true
  jest.useFakeTimers({ now: Date.parse(wanted.start) })
  await openApp(`/booking/${id}`, { routes, sandbox, as })
  await screen.findByText('● SESSION ACTIVE')

  const pass = async (ms: number) => {
    sandbox.pass(ms)
    await act(() => jest.advanceTimersByTimeAsync(ms))
  }
  return {
    booking,
    pass,
    /** Jumps there, and waits until the app has asked how things are. */
    passUntil: async (clock: string) => {
      const at = tuesdayAt(clock)
      sandbox.passUntil(at)
      jest.setSystemTime(at)
      await pass(SHOWN_WITHIN_MS)
    },
    press: async (name: string | RegExp) => {
      fireEvent.press(await screen.findByRole('button', { name }))
      await pass(100)
    },
    answerPrompt: async (answer: PromptAnswer) => {
      answerPrompt(sandbox.world, sandbox.world.prompts.at(-1)!, answer)
      await pass(SHOWN_WITHIN_MS)
    },
  }
}

test('a screen reader hears of each minute that is left, while the booking is in front', async () => {
  await openSession(openSandbox(), time('15:00', '16:00'))
  // Only the phone's clock goes on.
  loseConnection()
  heard()
  await pass(2 * MINUTE_MS)
  expect(heard()).toEqual(['59:00 remaining', '58:00 remaining'])
  act(() => router.push('/'))
  await pass(2 * MINUTE_MS)
  expect(heard()).toEqual([])
  act(() => router.back())
  expect(heard()).toEqual(['56:00 remaining'])
})

test('half an hour more is paid for once, also after a wrong PIN', async () => {
  const sandbox = openSandbox()
  const { booking, passUntil, press, answerPrompt } = await openSession(
    sandbox,
    time('15:00', '16:00'),
  )
  const paidBefore = booking.totalCharged
  await passUntil('15:40')
  await see(/^19:4\d$/)

  for (const answer of ['wrong_pin', 'paid'] as const) {
    await press(/^\+30 min · KES/)
    await see('Add 30 min?')
    await press('Pay with M-Pesa')
    await see(/enter your M-Pesa PIN to extend/)
    expect(screen.queryByRole('button', { name: /^\+30 min/ })).toBeNull()
    await answerPrompt(answer)
    if (answer === 'wrong_pin') await see(/^Wrong M-Pesa PIN — /)
  }
  await see('● SESSION EXTENDED')
  await see('Started 15:00 · ends 16:30 · extended ✓')
  const prompts = sandbox.world.prompts.slice(-2)
  expect(prompts.map(({ amountCents }) => amountCents)).toContain(booking.totalCharged - paidBefore)
})

test('as much can be added again, once people see what a lost answer had brought', async () => {
  const sandbox = openSandbox()
  const { booking, passUntil, press, answerPrompt } = await openSession(
    sandbox,
    time('15:00', '16:00'),
  )
  await passUntil('15:40')
  cutDuring(/extend$/)
  await press(/^\+30 min · KES/)
  await press('Pay with M-Pesa')
  await see(/No connection/)
  useSandbox(sandbox)
  await answerPrompt('paid')
  await see(/ ends 16:30/)
  await press(/^\+30 min · KES/)
  await press('Pay with M-Pesa')
  await answerPrompt('paid')
  await see(/ ends 17:00/)
  expect(booking.endDatetime).toBe(new Date(tuesdayAt('17:00')).toISOString())
})

test.each(['', '/session'])(
  'what has been paid for isn’t offered again before it shows (/bookings/…%s is slow)',
  async (slow) => {
    const sandbox = openSandbox()
    const { booking, pass, passUntil, press, answerPrompt } = await openSession(
      sandbox,
      time('15:00', '16:00'),
    )
    await passUntil('15:40')
    await press(/^\+30 min · KES/)
    await press('Pay with M-Pesa')
    await see(/enter your M-Pesa PIN to extend/)
    loseAnswers(new RegExp(`${booking.id}${slow}$`))
    await answerPrompt('paid')
    expect(screen.queryByText(/PIN to extend/)).toBeNull()
    expect(screen.queryByRole('button', { name: /^\+30 min/ })).toBeNull()
    useSandbox(sandbox)
    await pass(SHOWN_WITHIN_MS)
    await see('● SESSION EXTENDED')
    expect(screen.getByRole('button', { name: /^\+30 min/ })).toBeEnabled()
  },
)

test('a teen, whose family pays, is offered no more time', async () => {
  const { passUntil } = await openSession(openSandbox(), time('15:00', '16:00'), { isTeen: true })
  await passUntil('15:40')
  await screen.findByRole('button', { name: 'End session' })
  expect(screen.queryByRole('button', { name: /^\+30 min/ })).toBeNull()
})

test('what went wrong with more time isn’t hidden behind an end that failed before', async () => {
  const sandbox = openSandbox()
  const { passUntil, press, answerPrompt } = await openSession(sandbox, time('15:00', '16:00'))
  await passUntil('15:40')
  loseConnection()
  await press('End session')
  fireEvent.press(screen.getAllByRole('button', { name: 'End session' }).at(-1)!)
  await see(/^No connection/)
  useSandbox(sandbox)
  await press(/^\+30 min · KES/)
  await press('Pay with M-Pesa')
  await answerPrompt('wrong_pin')
  await see(/^Wrong M-Pesa PIN — /)
})

describe('when the answer to a purchase gets lost', () => {
  const isOffered = () => screen.queryByRole('button', { name: /^\+30 min/ }) !== null

  /** Wants half an hour more at twenty to four, and enters a wrong PIN. */
  async function openAfterWrongPin() {
    const sandbox = openSandbox()
    const session = await openSession(sandbox, time('15:00', '16:00'))
    const buy = async () => {
      await session.press(/^\+30 min · KES/)
      await session.press('Pay with M-Pesa')
    }
    await session.passUntil('15:40')
    await buy()
    await session.answerPrompt('wrong_pin')
    await see(/^Wrong M-Pesa PIN — /)
    const before = sandbox.world.prompts.length
    return { ...session, sandbox, buy, newPrompts: () => sandbox.world.prompts.length - before }
  }

  test('the prompt that was sent is followed', async () => {
    const { buy, answerPrompt, newPrompts } = await openAfterWrongPin()
    loseAnswers(/extend$/)
    await buy()
    await see(/enter your M-Pesa PIN to extend/)
    expect(isOffered()).toBe(false)
    await answerPrompt('paid')
    await see('Started 15:00 · ends 16:30 · extended ✓')
    expect(newPrompts()).toBe(1)
  })

  test('nothing more is sold before it is known what was paid', async () => {
    const { sandbox, buy, press, answerPrompt, newPrompts } = await openAfterWrongPin()
    cutDuring(/extend$/)
    await buy()
    await see(/^No connection/)
    await press(/^\+30 min · KES/)
    await answerPrompt('paid')
    useSandbox(sandbox)
    await press('Pay with M-Pesa')
    await see('● SESSION EXTENDED')
    await see(/ends 16:30/)
    expect(screen.queryByText(/^No connection/)).toBeNull()
    expect(newPrompts()).toBe(1)
  })

  test('as much again on top of what has arrived is paid for, too', async () => {
    const { sandbox, booking, pass, buy, answerPrompt, newPrompts } = await openAfterWrongPin()
    cutDuring(/extend$/)
    await buy()
    await see(/^No connection/)
    act(() => router.replace('/'))
    await see('Elsewhere')
    await answerPrompt('paid')
    useSandbox(sandbox)
    act(() => router.replace(`/booking/${booking.id}`))
    await pass(SHOWN_WITHIN_MS)
    await see(/ends 16:30/)
    await buy()
    await see(/enter your M-Pesa PIN to extend/)
    await answerPrompt('paid')
    await see(/ends 17:00/)
    expect(newPrompts()).toBe(2)
  })

  test('whoever comes back sees no offers from before', async () => {
    const { sandbox, booking, buy, answerPrompt } = await openAfterWrongPin()
    await buy()
    act(() => router.replace('/'))
    await see('Elsewhere')
    await answerPrompt('paid')

    loseConnection()
    act(() => router.replace(`/booking/${booking.id}`))
    await see(/^Started 15:00/)
    expect(isOffered()).toBe(false)
    useSandbox(sandbox)
    await see('● SESSION EXTENDED')
    await waitFor(() => expect(isOffered()).toBe(true))
  })
})

test('a prompt sent from another phone is followed here too', async () => {
  const sandbox = openSandbox()
  const { booking, pass, answerPrompt } = await openSession(sandbox, time('15:00', '16:00'))
  await sandbox.appOf('renter')('POST', `/bookings/${booking.id}/extend`, { minutes: 30 })
  await pass(SHOWN_WITHIN_MS)
  await see(/enter your M-Pesa PIN to extend/)
  await answerPrompt('no_money')
  await see(/^Not enough money on M-Pesa — /)
})

describe('an extension that the next booking blocks', () => {
  /** Until five; the pitch is taken from seven. */
  async function openAt1640() {
    const sandbox = openSandbox()
    const session = await openSession(sandbox, time('16:00', '17:00'))
    await session.passUntil('16:40')
    await see('Longer extensions clash with the next booking.')
    return {
      ...session,
      loseTheSlot: () => sandbox.appOf('booker')('POST', '/bookings', time('17:00', '18:00')),
      wallet: () => sandbox.personOf('renter').record.wallet_balance_cents ?? 0,
    }
  }

  test('can’t be bought', async () => {
    const { press, loseTheSlot } = await openAt1640()
    expect(screen.getByRole('button', { name: /^\+3 hr/ })).toBeDisabled()
    await loseTheSlot()
    await press(/^\+30 min/)
    await press('Pay with M-Pesa')
    await see(/^Someone has just booked that time/)
    await see('Can’t extend — the next slot is booked.')
  })

  test('isn’t promised when it was paid for too late', async () => {
    const { press, loseTheSlot, answerPrompt, wallet } = await openAt1640()
    const before = wallet()
    await press(/^\+30 min/)
    await press('Pay with M-Pesa')
    await loseTheSlot()
    await answerPrompt('paid')
    await see('Started 16:00 · ends 17:00')
    expect(wallet()).toBeGreaterThan(before)
  })
})

test('when its time is up a pitch can still be extended for a while, then closes', async () => {
  const { passUntil } = await openSession(openSandbox(), time('15:00', '16:00'), { as: 'owner' })
  await passUntil('16:05')
  await see('⏱️ PAID TIME UP')
  await see(/^Paid time ended at 16:00\. The renter can extend until 16:30/)
  expect(screen.queryByRole('button', { name: /^\+\d/ })).toBeNull()
  await passUntil('16:30')
  await see('✓ Session complete')
  expect(screen.queryByText(/overtime/i)).toBeNull()
})

test('a host can check a guest out once the nights are over that were paid for', async () => {
  const sandbox = createSandbox()
  const stay = sandbox.world.bookings.get(otherBookingId('guest'))!
  const open = () => openApp(`/booking/${stay.id}`, { routes, sandbox, as: 'stayHost' })
  await open()
  await see(/only the guest can check out/)
  expect(screen.queryByRole('button', { name: /^Check out/ })).toBeNull()
  screen.unmount()

  stay.endDatetime = new Date().toISOString()
  await open()
  await screen.findByRole('button', { name: /^Check out/ })
})

describe('a car that comes back late', () => {
  /** An hour late at KES 150 a minute; the deposit covers a part. */
  async function returnLate(as: Role) {
    const sandbox = openSandbox()
    const car = sandbox.addPlace('car', {
      category: 'car',
      pricePerHour: kes(6000),
      pricePerDay: null,
      depositRequired: true,
    })
    const session = await openSession(sandbox, time('12:00', '13:00', { place: car }), { as })
    await session.passUntil('14:00')
    await see('⚠️ LATE RETURN')
    await see('KES 9,000')
    await session.press(/^End now — KES 9,000 overtime/)
    await see(/^Overtime so far: KES 9,000 \(60 min\)/)
    await session.press('End session')
    await see('✓ Session complete')
    const rebook = () => sandbox.appOf('renter')('POST', '/bookings', time('16:00', '17:00'))
    await expect(rebook()).rejects.toThrow('OVERTIME_UNPAID')
    return { ...session, rebook }
  }

  test('costs its renter what the deposit doesn’t cover', async () => {
    const { booking, press, answerPrompt, rebook } = await returnLate('renter')
    expect(booking.overtimeFromDeposit).toBeGreaterThan(0)
    await press(/^Pay KES [\d,]+ with M-Pesa/)
    await see('Check your phone — enter your M-Pesa PIN.')
    await answerPrompt('cancelled')
    await see(/Payment cancelled — try again/)
    await press(/^Pay KES [\d,]+ with M-Pesa/)
    await answerPrompt('paid')
    expect(screen.queryByText(/until this is paid/)).toBeNull()
    await expect(rebook()).resolves.toBeDefined()
  })

  test('can be forgiven by its owner', async () => {
    const { press, rebook } = await returnLate('owner')
    await press('Let it go')
    await see(/^Let KES [\d,]+ go\?/)
    fireEvent.press(screen.getAllByRole('button', { name: 'Let it go' }).at(-1)!)
    await see(/let go by the owner — settled outside ZUVO/)
    expect(screen.queryByRole('button', { name: 'They paid me directly' })).toBeNull()
    await expect(rebook()).resolves.toBeDefined()
  })
})
