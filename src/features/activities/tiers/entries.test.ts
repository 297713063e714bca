import { DAY_MS } from '@/rules'

import { entryOf, NEW_TIER, STARTER_TIERS, tiersBody, tiersProblem } from './entries'

const regular = { ...NEW_TIER('Regular'), quantity: '100' }
const vip = { ...NEW_TIER('VIP'), quantity: '20', price: '2,500' }

test.each([
  ['all stopped', [{ ...regular, active: false }], /^Add at least one/],
  ['a blank name', [{ ...regular, name: ' ' }], /a name\.$/],
  ['two of one name', [vip, { ...regular, name: ' vip ' }], /must be different/],
  ['no quantity', [{ ...regular, quantity: '' }], /^Set how many/],
  ['too cheap', [{ ...regular, price: '30' }], /^Paid tickets are at least/],
  ['a price that could be two', [{ ...regular, price: '12,50' }], /whole shillings/],
  ['more than there is room for', STARTER_TIERS, /add up to 120 — more than the 100/],
  ['a stopped one without a name', [regular, { ...NEW_TIER(), active: false }], undefined],
] as const)('%s', (_, tiers, problem) => {
  const found = tiersProblem(tiers, 100)
  if (problem) expect(found).toMatch(problem)
  else expect(found).toBeUndefined()
})

test('early tickets have to be on sale for a while', () => {
  const start = new Date(Date.now() + 5 * DAY_MS)
  expect(tiersProblem([{ ...regular, earlyDays: 3 }], 100, start)).toBeUndefined()
  expect(tiersProblem([vip, { ...regular, earlyDays: 7 }], 200, start)).toMatch(
    /“Regular” would be/,
  )
})

test('early tickets end at the event’s time of day, and a stored end stays', () => {
  const start = new Date('2027-02-12T15:00:00Z')
  const stored = { ...vip, salesEndAt: '2027-02-01T09:00:00.000Z', perks: '  ' }
  const body = tiersBody([{ ...regular, earlyDays: 7 }, stored, vip], start)
  expect(body.map(({ sales_end_at }) => sales_end_at)).toEqual([
    '2027-02-05T15:00:00.000Z',
    '2027-02-01T09:00:00.000Z',
    undefined,
  ])
  expect(body[1]).toMatchObject({ price_cents: 250_000, capacity: 20, perks: undefined })
})

test('a stored type comes back from the form as it was', () => {
  const tier = {
    id: '1',
    name: 'VIP',
    priceCents: 150_000,
    price: { baseCents: 150_000 },
    perks: null,
    capacity: 20,
    left: 15,
    active: false,
    onSale: false,
    salesEndAt: null,
  }
  expect(tiersBody([entryOf(tier)], new Date())).toEqual([
    {
      id: '1',
      name: 'VIP',
      price_cents: 150_000,
      capacity: 20,
      active: false,
      perks: undefined,
      sales_end_at: undefined,
    },
  ])
})
