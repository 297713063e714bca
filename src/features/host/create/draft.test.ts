/*
 * Checks `readDraft` from both sides: which drafts it turns down with null, and which keys end up
 * in the body it accepts. Every case lays its own changes over one complete pitch, so a result can
 * be traced to the few fields named in its row.
 */
import { NOTHING_TYPED, readDraft, type Draft } from './draft'

/**
 * Has to stay acceptable as it is. If it lacked something, each case in the first table would get
 * null for the wrong reason and still pass.
 */
const PITCH: Draft = {
  ...NOTHING_TYPED,
  title: 'Ridgeways Turf',
  description: 'Soft new turf, nets all round.',
  hourly: '2000',
  pin: { lat: -1.25, lng: 36.8 },
}

// The price of 2000 an hour stays typed in the stay's row, but a stay only counts `daily`, so it
// still has no price. The gym gets a day price so that the empty capacity is what stops it.
test.each<[string, Partial<Draft>]>([
  ['a title of four letters', { title: ' Turf ' }],
  ['a short description', { description: 'Nineteen characters' }],
  ['no price', { hourly: '' }],
  ['a price of nothing', { hourly: '0' }],
  ['a price that could mean two things', { hourly: '12,50' }],
  ['no pin', { pin: null }],
  ['a stay without a price for the night', { category: 'stays_room' }],
  ['a gym that doesn’t say how many fit in', { category: 'sports_gym', daily: '600' }],
  ['a salon with 25 chairs', { category: 'services_hair', capacity: '25' }],
  ['a plane without seats', { category: 'aircraft_plane', capacity: '0' }],
])('%s isn’t enough', (_, typed) => expect(readDraft({ ...PITCH, ...typed })).toBeNull())

// Each row holds the changes, what has to be in the body, and the keys that mustn't be. A capacity
// of '0' becomes 1, '12,000' becomes 1,200,000 cents, and 'strict' gives way to the default policy
// because stays don't offer it.
test.each<[string, Partial<Draft>, object, string[]]>([
  ['a pitch', { daily: '12,000' }, { price_per_hour: 200_000, price_per_day: 1_200_000 }, []],
  ['one pitch, said as none', { capacity: '0' }, { capacity: 1 }, ['price_per_day']],
  [
    'a stay, after prices for a pitch',
    { category: 'stays_room', daily: '6000', policy: 'strict', minors: true },
    { price_per_day: 600_000, cancellation_policy: 'stay_moderate', deposit_required: true },
    ['price_per_hour', 'capacity', 'minors_welcome'],
  ],
  ['a pitch, after a membership for a desk', { monthly: '25000' }, {}, ['price_per_month']],
  [
    'invoices without a limit',
    { invoice: true, invoiceMax: '0' },
    { accepts_invoice: true },
    ['invoice_max_cents'],
  ],
  ['invoices with one', { invoice: true, invoiceMax: '20,000' }, { invoice_max_cents: 2e6 }, []],
  ['a limit typed before thinking better of it', { invoiceMax: '12,5' }, {}, ['accepts_invoice']],
])('what is sent of %s', (_, typed, sent, left) => {
  const body = readDraft({ ...PITCH, ...typed })
  // Also fails when the draft is turned down, as null matches no object, not even the empty one in
  // some rows.
  expect(body).toMatchObject(sent)
  // `toMatchObject` lets extra keys pass, so those that must be left out are looked for one by
  // one.
  for (const key of left) expect(body).not.toHaveProperty(key)
})
