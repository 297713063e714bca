import { quoteTotal, venueSurcharge } from './enquiries'

const kes = (shillings: number) => shillings * 100
const line = (amountCents: unknown, label: unknown = 'Catering') => ({ label, amountCents })

test.each([
  ['the smallest quote', [line(kes(600)), line(kes(400)), line(0)], { totalCents: kes(1000) }],
  ['less', [line(kes(600)), line(kes(399))], { error: 'QUOTE_TOO_LOW' }],
  ['no lines', [], { error: 'INVALID_QUOTE_ITEMS' }],
  ['twelve lines', Array(12).fill(line(kes(100))), { totalCents: kes(1200) }],
  ['thirteen lines', Array(13).fill(line(kes(100))), { error: 'INVALID_QUOTE_ITEMS' }],
  ['a blank label', [line(kes(1000), '  ')], { error: 'INVALID_QUOTE_ITEMS' }],
  ['no label', [line(kes(1000), null)], { error: 'INVALID_QUOTE_ITEMS' }],
  ['60 emoji', [line(kes(1000), '🎉'.repeat(60))], { totalCents: kes(1000) }],
  ['61 letters', [line(kes(1000), 'x'.repeat(61))], { error: 'INVALID_QUOTE_ITEMS' }],
  ['half a shilling', [line(150_050)], { error: 'WHOLE_SHILLINGS_ONLY' }],
  ['a negative line', [line(kes(2000)), line(-100)], { error: 'WHOLE_SHILLINGS_ONLY' }],
])('quoteTotal: %s', (_, items, result) => {
  expect(quoteTotal(items)).toEqual(result)
})

test.each([
  [true, 250, 1247],
  [true, 200, 247],
  [false, 201, 1000],
  [false, 200, 0],
])(
  'a venue at KES 12,345, alcohol: %s, %i guests: KES %i more',
  (alcoholConfirmed, guests, more) => {
    expect(venueSurcharge(kes(12_345), { alcoholConfirmed, guests })).toBe(kes(more))
  },
)
