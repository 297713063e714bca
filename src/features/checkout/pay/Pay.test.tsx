import { router } from 'expo-router'
import { AppState } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { eatSlot } from '@/core/format/dates'
import { HOUR_MS, kes, MINUTE_MS, SLOT_HOLD_MS, formatKes } from '@/rules'
import { holdBooking } from '@sandbox/bookings/hold'
import { priceBooking, wantedFrom } from '@sandbox/bookings/kinds/hours'
import { companyId } from '@sandbox/companies/seed'
import { listingId } from '@sandbox/listings/place'
import { answerCard, answerPrompt } from '@sandbox/payments/payers'
import { answerRequest } from '@sandbox/payments/requests'
import { personId, type Role } from '@sandbox/people/seed'
import { askedOfCompanies, openToTeens } from '@sandbox/testClient'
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
} from '@test/openApp'
import { button, pass, press, see, standIn } from '@test/person'
import type { TestSandbox } from '@test/sandboxConnection'

import { Pay } from './Pay'

const PITCH = listingId('mpaka-five')

const routes = {
  'pay/[bookingId]': Pay,
  'booking/[id]': standIn('Booking'),
  'company/[id]': standIn('Company'),
  'listing/[id]': standIn('Listing'),
  index: standIn('Home'),
}

type Held = {
  as?: Role
  query?: string
  place?: Partial<Listing>
  /** What isn't due yet. */
  laterCents?: number
  /** How far the phone's clock is ahead. */
  fastMs?: number
  sandbox?: TestSandbox
}

/** Tomorrow from two to three at a pitch, held a moment ago. Prompts wait until they are answered. */
async function openPay(held: Held = {}) {
  const { as = 'renter', query = '?method=mpesa', place = {}, fastMs = 0, laterCents = 0 } = held
  const { sandbox = createSandbox() } = held
  const { world } = sandbox
  Object.assign(world.controls, { promptsWait: true, clockOffsetMs: -fastMs })
  const pitch = Object.assign(world.listings.get(PITCH)!, place)
  if (as === 'teen') openToTeens(pitch)
  const person = world.people.get(personId(as))!
  const wanted = wantedFrom(world, person, {
    listingId: PITCH,
    start: eatSlot(1, 14),
    end: eatSlot(1, 15),
    spots: 1,
  })
  const booking = holdBooking(sandbox, person, priceBooking(world, person, wanted))
  booking.balanceDue = laterCents
  await openApp(`/pay/${booking.id}${query}`, { routes, sandbox, as })
  return {
    sandbox,
    booking,
    balance: () => person.record.wallet_balance_cents,
    /** What the payer does with the last prompt. */
    answer: (answer: PromptAnswer) => answerPrompt(world, world.prompts.at(-1)!, answer),
  }
}

/** Long enough for the next look at the booking. */
const seeSoon = async (text: string | RegExp) => {
  await pass(3_000)
  await see(text)
}

const withoutWallet = async () =>
  fireEvent(await screen.findByLabelText('Use my ZUVO wallet'), 'valueChange', false)

test('after a wrong PIN the slot is still held, and the right one pays', async () => {
  const { sandbox, booking, answer } = await openPay()
  await withoutWallet()
  await press(/^Pay KES [\d,]+ with M-Pesa$/)
  await see('Check your phone')
  answer('wrong_pin')
  await seeSoon('Wrong M-Pesa PIN')
  await see(/^Your slot is still held for 9:5\d\.$/)

  await press('Try again')
  await see('Check your phone')
  answer('paid')
  await seeSoon('Booking just paid')
  expect(booking.inside.payments).toMatchObject([
    { by: 'mpesa', amountCents: booking.totalCharged },
  ])
  expect(sandbox.world.prompts).toHaveLength(2)
})

test('the wallet pays its part once, M-Pesa the rest', async () => {
  const { booking, answer, balance } = await openPay()
  await press(/ \+ KES 1,250 wallet$/)
  await see('Check your phone')
  await see('KES 1,250 from your ZUVO wallet ✓')
  answer('cancelled')
  await seeSoon('Payment cancelled')
  expect(screen.queryByText(/haven’t been charged/)).toBeNull()
  await see(formatKes(booking.totalCharged - 125_000))
  await press('Try again')
  await see('Check your phone')
  answer('paid')
  await seeSoon('Booking just paid')
  expect(balance()).toBe(0)
  expect(booking.inside.payments.map(({ by }) => by)).toEqual(['wallet', 'mpesa'])
})

test('pressed twice, one prompt is sent and one payment made', async () => {
  const { sandbox } = await openPay()
  const pay = await button(/ with M-Pesa/)
  fireEvent.press(pay)
  fireEvent.press(pay)
  await see('Check your phone')
  expect(await button(/^Didn’t get it/)).toBeDisabled()
  expect(sandbox.world.prompts).toHaveLength(1)
  await pass(MINUTE_MS + 1_000)
  await press(/^Didn’t get it/)
  await pass(0)
  expect(sandbox.world.prompts).toHaveLength(2)
})

test('a prompt answered after it timed out still pays', async () => {
  const { answer } = await openPay()
  await press(/ with M-Pesa/)
  await see('Check your phone')
  await pass(5 * MINUTE_MS + 3_000)
  await see('The prompt timed out')
  answer('paid')
  await seeSoon('Booking just paid')
})

test('a slot that is lost in the last second costs nothing', async () => {
  const { sandbox, balance } = await openPay()
  await button(/ with M-Pesa/)
  // Clocks that differ by less than a minute count as equal.
  sandbox.world.controls.clockOffsetMs = 2_000
  await pass(SLOT_HOLD_MS - 1_500)
  await see('Slot held for 0:01')
  await press(/ with M-Pesa/)
  await see('Slot released')
  await see(/You have not been charged\.$/)
  expect(balance()).toBe(125_000)
  await press('Choose another time')
  await see('Listing')
})

test('a phone whose clock is ahead has the whole ten minutes', async () => {
  await openPay({ fastMs: 15 * MINUTE_MS })
  await see(/^Slot held for (10:00|9:5\d)$/)
})

test('where no review came before, people read what cancelling costs', async () => {
  const { booking } = await openPay()
  await see('TOTAL TO PAY')
  expect(screen.queryByText(/^CANCELLATION/)).toBeNull()
  booking.listing!.category = 'venue_garden'
  await pass(10_000)
  await see(/^CANCELLATION · /)
})

test('a payment that arrives while another screen is in front closes only this one', async () => {
  const { answer } = await openPay()
  await press(/ with M-Pesa/)
  await see('Check your phone')
  act(() => router.push('/listing/1'))
  answer('paid')
  await pass(4_000)
  await see('Listing')
  act(() => router.back())
  await see('Booking just paid')
})

test('a slot that is lost with a prompt open promises the money back', async () => {
  const { answer, balance } = await openPay()
  await press(/ with M-Pesa/)
  await see('Check your phone')
  await pass(SLOT_HOLD_MS)
  await see(/Anything you have already paid will be returned\.$/)
  answer('paid')
  expect(balance()).toBeGreaterThan(125_000)
})

test('nor does another phone say that nothing was charged', async () => {
  const { sandbox, booking } = await openPay()
  await sandbox.fetch(
    new Request(`http://sandbox/v1/payments/bookings/${booking.id}/initiate`, {
      method: 'POST',
      headers: {
        authorization: `Bearer ${sandbox.tokenOf(sandbox.world.people.get(personId('renter'))!)}`,
      },
      body: '{}',
    }),
  )
  await pass(SLOT_HOLD_MS)
  await see(/Anything you have already paid will be returned\.$/)
})

describe('by card', () => {
  /** Back from the browser to the app. */
  const closeCardPage = () =>
    act(async () => {
      for (const [, change] of jest.mocked(AppState.addEventListener).mock.calls) change('active')
    })

  test('a page closed too early can be opened again, or left for M-Pesa', async () => {
    const { sandbox, answer } = await openPay({ query: '?method=card' })
    await press(/^Pay KES [\d,]+ by card$/)
    await see('Finish on the card page')
    await closeCardPage()
    await press('Open the card page again')
    await closeCardPage()
    expect(sandbox.world.cardPages.size).toBe(1)
    await press('Pay with M-Pesa instead')
    await press(/ with M-Pesa/)
    await see('Check your phone')
    answer('paid')
    await seeSoon('Booking just paid')
  })

  test('a card that is declined can be followed by one that pays', async () => {
    const { sandbox } = await openPay({ query: '?method=card' })
    const answerLast = (answer: 'paid' | 'declined') =>
      answerCard(sandbox.world, [...sandbox.world.cardPages.values()].at(-1)!, answer)
    await press(/ by card$/)
    await see('Finish on the card page')
    answerLast('declined')
    await closeCardPage()
    await seeSoon('The card was declined')
    await press('Try again')
    await see('Finish on the card page')
    answerLast('paid')
    await closeCardPage()
    await see('Booking just paid')
  })
})

describe('without a connection', () => {
  test('a PIN given meanwhile is found within three seconds of coming back', async () => {
    const { sandbox, answer } = await openPay()
    await press(/ with M-Pesa/)
    await see('Check your phone')
    loseConnection()
    answer('paid')
    await pass(40_000)
    await see(/No connection/)
    await see('Check your phone')
    useSandbox(sandbox)
    await seeSoon('Booking just paid')
  })

  test('nobody who has a prompt is asked to try again because the server is in trouble', async () => {
    const { sandbox, answer } = await openPay()
    await press(/ with M-Pesa/)
    await see('Check your phone')
    sandbox.world.controls.failing = true
    await pass(20_000)
    expect(screen.queryByText(/try again/i)).toBeNull()
    answer('paid')
    sandbox.world.controls.failing = false
    await seeSoon('Booking just paid')
  })

  test('a prompt whose sending was never confirmed still pays', async () => {
    const { answer } = await openPay()
    await withoutWallet()
    loseAnswers(/initiate$/)
    await press(/ with M-Pesa/)
    await see(/No connection/)
    answer('paid')
    await seeSoon('Booking just paid')
  })

  test('a reply that never comes locks nobody out', async () => {
    const { answer } = await openPay()
    await button(/ with M-Pesa/)
    const answered = globalThis.fetch
    globalThis.fetch = () => new Promise(() => {})
    await press(/ with M-Pesa/)
    await pass(21_000)
    await see(/No connection/)
    globalThis.fetch = answered
    await press(/ with M-Pesa/)
    await see('Check your phone')
    answer('paid')
    await seeSoon('Booking just paid')
  })

  test('the wallet isn’t asked again for what it has paid', async () => {
    const server = createSandbox()
    const askedFor: string[] = []
    const counting = {
      ...server,
      fetch: (request: Request) => {
        askedFor.push(new URL(request.url).pathname)
        return server.fetch(request)
      },
    }
    const { booking, answer } = await openPay({ sandbox: counting })
    await button(/ with M-Pesa/)
    cutDuring(/\/wallet$/)
    await press(/ with M-Pesa/)
    await see(/No connection/)
    useSandbox(counting)
    await press(/ with M-Pesa/)
    await see('Check your phone')
    answer('paid')
    await seeSoon('Booking just paid')
    expect(booking.inside.payments.map(({ by }) => by)).toEqual(['wallet', 'mpesa'])
    expect(askedFor.filter((path) => path.endsWith('/wallet'))).toHaveLength(1)
  })
})

describe('others’ money', () => {
  test('a family’s card pays within the limits', async () => {
    const place = { pricePerHour: 90_000 }
    await openPay({ as: 'teen', query: '?method=family', place })
    await press(/^Wanjiku Njeri pays KES/)
    await see('Booking just paid')
  })

  test('over its limits the payer is asked, and the slot waits for them', async () => {
    const { sandbox } = await openPay({ as: 'teen', query: '?method=family' })
    await press(/^Wanjiku Njeri pays KES/)
    await see('Waiting for Wanjiku Njeri')
    await see(/^Slot held until .*\d\d:\d\d$/)
    const request = [...sandbox.world.requests.values()].at(-1)
    answerRequest(sandbox, request!, 'approved')
    await seeSoon('Booking just paid')
  })

  test.each([
    [
      'declines',
      (sandbox: TestSandbox) =>
        answerRequest(sandbox, [...sandbox.world.requests.values()].at(-1)!, 'declined'),
    ],
    ['doesn’t answer', () => pass(2 * HOUR_MS)],
  ])('a payer who %s is the reason that is given', async (_, wait) => {
    const { sandbox } = await openPay({ as: 'teen', query: '?method=family' })
    await press(/^Wanjiku Njeri pays KES/)
    await see('Waiting for Wanjiku Njeri')
    await wait(sandbox)
    await pass(10_000)
    await see('Not approved')
    await see(/Nobody has been charged\.$/)
  })

  test('a company pays at once, and no more than is due now', async () => {
    const { booking } = await openPay({ as: 'approver', query: '', laterCents: 100_000 })
    const amountCents = booking.totalCharged - 100_000
    await press('🏢 Mwamba Freight')
    await press(`Charge Mwamba Freight ${formatKes(amountCents)}`)
    await see('Booking just paid')
    expect(booking.inside.payments[0]).toMatchObject({ by: 'company', amountCents })
  })

  test('a company that wants to approve it first keeps the slot', async () => {
    const { sandbox } = await openPay({ as: 'booker', query: '' })
    await press('🏢 Jacaranda Studio')
    const send = await button(/^Send for approval/)
    expect(send).toBeDisabled()
    await press('Sales')
    await press('🏢 Work booking')
    fireEvent.changeText(screen.getByLabelText('Note for the approver (optional)'), ' Offsite ')
    fireEvent.press(send)
    await see('Company')
    await see('Sent for approval')
    expect(askedOfCompanies(sandbox.world)).toMatchObject([{ note: 'Offsite' }])
    await press('OK')
  })
})

describe('a price that a company shares', () => {
  /** Its plan has KES 2,000 left, and the person is asked for the rest. */
  async function agree(sandbox?: TestSandbox) {
    const opened = await openPay({ as: 'booker', query: '', sandbox })
    await press('🏢 Jacaranda Studio')
    await press('Sales')
    await press(/^(Charge|Send for approval)/)
    await press('Pay KES 750 by M-Pesa')
    await see('Booking')
    return opened
  }

  test.each(['paid', 'wrong_pin'] as const)(
    'sends nobody to their phone any more once the answer there was %s',
    async (how) => {
      const { answer } = await agree()
      await see('Check your phone')
      answer(how)
      await pass(3_000)
      expect(screen.queryByText('Check your phone')).toBeNull()
    },
  )

  /** Then they come back. */
  async function share(sandbox: TestSandbox = createSandbox()) {
    const { booking, answer, balance } = await agree(sandbox)
    await press('OK')
    screen.unmount()
    await openApp(`/pay/${booking.id}`, { routes, sandbox, as: 'booker' })
    await see('Jacaranda Studio pays the other KES 2,000')
    return { booking, answer, balance, prompts: sandbox.world.prompts }
  }

  test('stays shared after a wrong PIN', async () => {
    const { booking, answer, prompts } = await share()
    await see(/^Check your phone — .* to pay KES 750\.$/)
    answer('wrong_pin')
    await seeSoon(/Wrong M-Pesa PIN — try again/)
    await press('Pay KES 750 with M-Pesa')
    await see(/^Check your phone/)
    answer('paid')
    await seeSoon('Booking just paid')
    expect(prompts.map(({ amountCents }) => amountCents)).toEqual([kes(750), kes(750)])
    expect(booking.inside.payments).toMatchObject([
      { by: 'mpesa', amountCents: kes(750) },
      { by: 'company', amountCents: kes(2000) },
    ])
  })

  test('is the person’s alone once they choose so', async () => {
    const { booking, answer } = await share()
    await press('Pay in another way')
    await press('Pay KES 2,750 with M-Pesa')
    await see('Check your phone')
    expect(booking.coPay).toBeNull()
    answer('paid')
    await seeSoon('Booking just paid')
    expect(booking.inside.payments).toMatchObject([{ by: 'mpesa', amountCents: kes(2750) }])
  })

  test('is the person’s alone when the company can’t pay any more, with their own part back', async () => {
    const sandbox = createSandbox()
    const { booking, answer, balance } = await share(sandbox)
    const before = balance() ?? 0
    sandbox.world.companies.get(companyId('studio'))!.status = 'suspended'
    answer('paid')
    await pass(3_000)
    expect(balance()).toBe(before + kes(750))
    await press('Pay KES 2,750 with M-Pesa')
    await see('Check your phone')
    answer('paid')
    await seeSoon('Booking just paid')
    expect(booking.inside.payments).toMatchObject([{ by: 'mpesa', amountCents: kes(2750) }])
  })

  test('stays shared where the server’s record doesn’t tell', async () => {
    const server = createSandbox()
    const fetch = async (request: Request) => {
      const answer = await server.fetch(request)
      if (!/\/bookings\/[\w-]+(\/pay-company)?$/.test(request.url)) return answer
      const { coPay, ...record } = (await answer.json()) as { coPay?: { attemptId?: string } }
      const reply = request.method === 'POST' ? { coPay: { ...coPay, attemptId: undefined } } : {}
      return Response.json({ ...record, ...(coPay && reply) }, answer)
    }
    const { answer, prompts } = await share({ ...server, fetch })
    await press('Pay KES 750 with M-Pesa')
    await see('Booking')
    await press('OK')
    answer('paid')
    expect(prompts).toHaveLength(1)
  })
})
