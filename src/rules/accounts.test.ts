import {
  compareVersions,
  isEmailCategory,
  isVersion,
  normalizeEmail,
  parseIdentifier,
  passwordProblem,
} from './accounts'

test.each([
  ['  Asha.M+zuvo@Example.CO.KE ', 'asha.m+zuvo@example.co.ke'],
  ['a@b.c', null],
  ['asha@example', null],
  ['asha@example.k', null],
  ['asha..m@example.co', null],
  ['asha@example.co, ben@example.co', null],
  [`${'a'.repeat(250)}@b.co`, null],
  [undefined, null],
])('the e-mail address %j is read as %j', (typed, email) => {
  expect(normalizeEmail(typed)).toBe(email)
})

test('an identifier is a phone number or an e-mail address', () => {
  expect(parseIdentifier('0712345678')).toEqual({ kind: 'phone', value: '+254712345678' })
  expect(parseIdentifier('ASHA@EXAMPLE.CO')).toEqual({ kind: 'email', value: 'asha@example.co' })
  expect(parseIdentifier('asha')).toBeNull()
  expect(parseIdentifier('0712345678@')).toBeNull()
})

describe('a password', () => {
  const asha = { phone: '+254712345678', email: 'Asha@example.co' }

  test.each([
    ['abcdefg', 'PASSWORD_TOO_SHORT'],
    ['a1'.repeat(64) + 'a', 'PASSWORD_TOO_LONG'],
    ['a1'.repeat(64), null],
    ['abcdefgh', 'PASSWORD_TOO_WEAK'],
    ['12345678', 'PASSWORD_TOO_WEAK'],
    ['abcdefg1', null],
    ['x0712345678', 'PASSWORD_IS_PHONE'],
    ['712-345-678x', 'PASSWORD_IS_PHONE'],
    ['x2345678', 'PASSWORD_IS_PHONE'],
    ['xx345678', null],
    ['my-ASHA-1', 'PASSWORD_IS_EMAIL'],
  ])('%s: %s', (password, problem) => {
    expect(passwordProblem(password, asha)).toBe(problem)
  })

  test('may hold a short name, and anything when nothing is known of its owner', () => {
    expect(passwordProblem('ben-12345', { email: 'ben@example.co' })).toBeNull()
    expect(passwordProblem('x0712345678', {})).toBeNull()
  })
})

test.each([
  ['1.10', '1.9', 1],
  ['2', '10', -1],
  ['1.0', '1', 0],
  ['1.2.3-beta', '1.2.3', 0],
  ['v2', '1', -1],
  ['1.4.0', '1.4.0.1', -1],
])('version %s against %s', (a, b, sign) => {
  expect(Math.sign(compareVersions(a, b))).toBe(sign)
})

test('a version is one to three numbers', () => {
  expect(['1', '1.4', '1.4.2'].every(isVersion)).toBe(true)
  expect(['', '1.', '1.4.2.1', 'v1', '1.4\n'].some(isVersion)).toBe(false)
})

test('only known e-mail categories can be switched', () => {
  expect(isEmailCategory('marketing')).toBe(true)
  expect(isEmailCategory('news')).toBe(false)
  expect(isEmailCategory(undefined)).toBe(false)
})
