import { maskPhone, normalizePhone } from './phones'

test.each([
  ['0712 345 678', '+254712345678'],
  ['(0712) 345-678', '+254712345678'],
  ['+254 712.345.678', '+254712345678'],
  ['254712345678', '+254712345678'],
  ['0112345678', '+254112345678'],
  ['0812345678', null],
  ['+254812345678', null],
  ['712345678', null],
  ['07123456789', null],
  ['+254712345678x', null],
  ['', null],
])('"%s" is read as %s', (typed, number) => {
  expect(normalizePhone(typed)).toBe(number)
})

test('a number of another country counts only where that country is asked for', () => {
  for (const typed of ['+256712345678', '256712345678']) {
    expect(normalizePhone(typed)).toBeNull()
    expect(normalizePhone(typed, ['KE', 'UG'])).toBe('+256712345678')
  }
})

test('a masked number gives away four digits, and text that is no number nothing', () => {
  expect(maskPhone('+254712345678')).toBe('+254 7** *** 678')
  expect(maskPhone('0712345678')).toBe('***')
})
