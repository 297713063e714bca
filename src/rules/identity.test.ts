import { kycIdNumberProblem, kycNamesMatch } from './identity'

test.each([
  ['PASSPORT', ' ab12345 ', null],
  ['PASSPORT', 'AB-12345', 'INVALID_ID_NUMBER'],
  ['NATIONAL_ID', '12345678', null],
  ['NATIONAL_ID', '1234567X', 'INVALID_ID_NUMBER'],
  ['NATIONAL_ID', '12345678901', 'INVALID_ID_NUMBER'],
] as const)('%s "%s": %s', (type, number, problem) => {
  expect(kycIdNumberProblem(type, number)).toBe(problem)
})

test.each([
  ['Ada Nuru Bello', 'BELLO ADA', true],
  ['Ada Bello', 'Ada Ross', false],
  ['Ada', 'Ada Bello', true],
  ['Zoë B. Bello', 'BELLO ZOE', true],
  ['Ada Bello', '+254 712 345678 - Ada Bello', true],
  ['Ada B', 'Bello B', false],
  ['አዳ ቤሎ', 'Grace Wanjiru', false],
  ['', 'Grace Wanjiru', false],
])('"%s" and "%s": %s', (first, second, match) => {
  expect(kycNamesMatch(first, second)).toBe(match)
})
