import { normalizePartnerCode, partnerCommissionCents, partnerLink } from './partners'

test.each([
  ['ab-12', 'AB12'],
  [' x1 ', null],
  ['a'.repeat(20), 'A'.repeat(20)],
  ['a'.repeat(21), null],
  [null, null],
])('the partner code %j is read as %j', (typed, code) => {
  expect(normalizePartnerCode(typed)).toBe(code)
})

test('a commission is rounded half up to the cent', () => {
  expect(partnerCommissionCents(12_345, 2_000)).toBe(2_469)
  expect(partnerCommissionCents(1, 5_000)).toBe(1)
  expect(partnerCommissionCents(-100, 2_000)).toBe(0)
  expect(partnerCommissionCents(100, 0)).toBe(0)
})

test('a partner’s link carries the code safely', () => {
  expect(partnerLink('https://zuvo.example/', 'A&B')).toBe(
    'https://zuvo.example/for-business?partner=A%26B',
  )
})
