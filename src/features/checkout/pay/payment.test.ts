import type { Booking } from '@/core/api/records/booking'
import type { MyCompany } from '@/core/api/records/company'
import type { FamilyMember } from '@/core/api/records/family'
import { countdown } from '@/core/format/dates'
import { t } from '@/core/i18n/language'
import { whoMayPay, type PayMethod } from '@/entities/payment/whoMayPay'
import { HOUR_MS, kes, MINUTE_MS } from '@/rules'

import {
  failureBody,
  failureText,
  holdText,
  payButtonText,
  purchaseOf,
  stageOf,
  timeoutText,
  waysToPay,
} from './payment'

const NOW = Date.parse('2027-01-12T10:00:00+03:00')
const inMs = (ms: number) => new Date(NOW + ms).toISOString()

const held = {
  status: 'pending_payment',
  listing: { title: 'A pitch', category: 'sports_pitch' },
  holdExpiresAt: inMs(10 * MINUTE_MS),
  totalCharged: kes(2000),
} as Booking

const relative: FamilyMember = {
  payer_name: 'Wanjiku',
  status: 'active',
  groups: ['sports'],
  left_this_month_cents: null,
}

const company = {
  company: { id: '1', name: 'Acme' },
  canPay: true,
  costCentres: [],
} as unknown as MyCompany

type Known = Parameters<typeof whoMayPay>[0]
type Wish = { method: PayMethod; useWallet: boolean }

function payFor(more: Partial<Booking>, wish: Partial<Wish> = {}, known: Partial<Known> = {}) {
  const { method = 'mpesa', useWallet = true } = wish
  const booking = { ...held, ...more }
  const people = {
    teen: false,
    cardPayments: { feeBps: 290 },
    relative,
    verified: true,
    memberships: [company],
    plansPay: true,
    ...known,
  }
  const payers = whoMayPay(people, purchaseOf(booking), { method, companyId: null })
  const wallet = { isOn: true, balanceCents: kes(500), isWanted: useWallet }
  return { payers, ways: waysToPay(booking, payers, wallet) }
}

test.each<[string, Partial<Booking>, Partial<Wish>, Partial<Known>, string]>([
  ['wallet and M-Pesa', {}, {}, {}, 'Pay KES 1,500 with M-Pesa + KES 500 wallet'],
  ['without the wallet', {}, { useWallet: false }, {}, 'Pay KES 2,000 with M-Pesa'],
  ['a wallet that covers it all', { totalCharged: kes(400) }, {}, {}, 'Pay KES 400 from my wallet'],
  [
    'a wallet that has paid',
    { walletCreditApplied: kes(300) },
    { useWallet: false },
    {},
    'Pay KES 1,700 with M-Pesa',
  ],
  ['a card, which leaves the wallet alone', {}, { method: 'card' }, {}, 'Pay KES 2,060 by card'],
  [
    'a card for what the wallet left',
    { walletCreditApplied: kes(1000) },
    { method: 'card' },
    {},
    'Pay KES 1,030 by card',
  ],
  [
    'a part paid later',
    { balanceDue: kes(1200) },
    { method: 'card' },
    {},
    'Pay KES 300 with M-Pesa + KES 500 wallet',
  ],
  [
    'sponsors',
    { teamId: '1', sponsorPaidCents: kes(900) },
    { method: 'card' },
    {},
    'Pay KES 600 with M-Pesa + KES 500 wallet',
  ],
  ['a family', {}, { method: 'family' }, {}, 'Wanjiku pays KES 2,000'],
  [
    'a place that a family may not pay',
    {},
    { method: 'family', useWallet: false },
    { verified: false },
    'Pay KES 2,000 with M-Pesa',
  ],
])('the button asks for what is due: %s', (_, booking, wish, known, text) => {
  const { payers, ways } = payFor(booking, wish, known)
  expect(payButtonText(t, payers, ways)).toBe(text)
})

test('others’ money is offered only where it may go', () => {
  const offered = (booking: Partial<Booking>, known: Partial<Known> = {}) => {
    const { family, companies } = payFor(booking, {}, known).payers
    return { family: family !== undefined, companies: companies.length }
  }
  expect(offered({})).toEqual({ family: true, companies: 1 })
  expect(offered({ teamId: '1' })).toEqual({ family: true, companies: 0 })
  expect(offered({ teamId: '1' }, { teen: true })).toEqual({ family: false, companies: 0 })
  expect(offered({ walletCreditApplied: 100 })).toEqual({ family: false, companies: 0 })
  expect(offered({ listing: { title: '', category: 'car' } })).toEqual({
    family: false,
    companies: 1,
  })
})

describe('how far a payment is', () => {
  const nothing = { sent: null, isFollowing: false, familyUntil: null }
  const sent = { by: 'mpesa', at: NOW, cardPage: null } as const
  const page = { by: 'card', at: NOW, cardPage: '' } as const
  const prompt = { ...nothing, sent, isFollowing: true }
  const cardPage = { ...prompt, sent: page }
  const longHeld = { ...held, holdExpiresAt: inMs(2 * HOUR_MS) }

  test.each([
    ['a hold that is over', { ...held, holdExpiresAt: inMs(0) }, prompt, undefined, 0, 'released'],
    ['no hold', { ...held, holdExpiresAt: null }, nothing, undefined, 0, 'released'],
    ['nothing asked yet', held, nothing, undefined, 0, 'choose'],
    ['a prompt', held, prompt, undefined, 5 * MINUTE_MS, 'prompt'],
    ['an old prompt', held, prompt, undefined, 5 * MINUTE_MS + 1, 'choose'],
    ['an old prompt that failed late', held, prompt, 'WRONG_PIN', 6 * MINUTE_MS, 'failed'],
    ['a card page', longHeld, cardPage, undefined, 15 * MINUTE_MS, 'cardPage'],
    ['an old card page', longHeld, cardPage, undefined, 15 * MINUTE_MS + 1, 'choose'],
  ] as const)('%s', (_, booking, asked, failed, later, stage) => {
    expect(stageOf(booking, { ...asked, failed }, NOW + later)).toBe(stage)
  })

  test('what timed out is named by what it was', () => {
    expect(timeoutText(sent, NOW + 6 * MINUTE_MS)).toMatch(/^The M-Pesa prompt timed out/)
    expect(timeoutText(page, NOW + 6 * MINUTE_MS)).toBeNull()
    expect(timeoutText(page, NOW + 16 * MINUTE_MS)).toMatch(/^The card payment/)
  })

  test('a failure is told by who reports it', () => {
    expect(failureText(sent, 'WRONG_PIN').title).toBe('Wrong M-Pesa PIN')
    expect(failureText(sent, 'FAILED').title).toBe('Payment didn’t go through')
    expect(failureText(page, 'PROMPT_EXPIRED').title).toBe('Card payment not completed')
    expect(failureText(page, 'CARD_DECLINED').title).toBe('The card was declined')
  })

  test.each([
    ['WRONG_PIN', 'The PIN entered wasn’t correct.'],
    ['CANCELLED_BY_USER', 'The M-Pesa prompt was cancelled on your phone.'],
    ['PROMPT_EXPIRED', 'The M-Pesa prompt wasn’t answered in time. Try again.'],
  ])('nobody whose wallet has paid a part reads that nothing was taken: %s', (code, text) => {
    expect(failureBody(t, failureText(sent, code), kes(300))).toBe(text)
    expect(failureBody(t, failureText(sent, code), 0)).toBe(failureText(sent, code).body)
  })
})

test('the hold is a time of day for hours, and counted down from one', () => {
  const text = (leftMs: number, of = {}) => holdText(t, { holdExpiresAt: inMs(leftMs) }, NOW, of)
  expect(text(HOUR_MS + 1000)).toBe('Slot held until 11:00')
  expect(text(HOUR_MS)).toBe('Slot held for 60:00')
  expect(text(HOUR_MS - 1)).toBe('Slot held for 59:59')
  const still = { still: true }
  expect(text(HOUR_MS + 1000, still)).toBe('Your slot is still held until 11:00.')
  expect(text(HOUR_MS - 1, still)).toBe('Your slot is still held for 59:59.')
  expect(countdown(9 * MINUTE_MS + 5_900)).toBe('9:05')
})
