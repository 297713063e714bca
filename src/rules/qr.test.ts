/*
 * Checks two kinds of code: a booking's, whose token changes with time, and a listing's, which
 * carries a version and a signature. Booking tokens are compared with an HMAC computed separately
 * by Node, then checked at shifted times and in altered forms. Reading is strict for bookings,
 * while listing codes are accepted in several spellings that must give the same result.
 */
import { createHmac } from 'node:crypto'

import {
  decodeListingQr,
  decodeQr,
  encodeListingQr,
  encodeQr,
  payloadString,
  tokenFor,
  verifyToken,
} from './qr'

const SECRET = '00ff10a5'.repeat(8)
const STEP_MS = 30_000
const payload = {
  bookingId: '0b9f4c1e-7a52-4c0e-9d53-2f1a6b7c8d9e',
  listingId: '1b9f4c1e-7a52-4c0e-9d53-2f1a6b7c8d9e',
  renterId: '2b9f4c1e-7a52-4c0e-9d53-2f1a6b7c8d9e',
  validFrom: '2027-01-04T15:00:00.000Z',
  validUntil: '2027-01-04T17:30:00.000Z',
}
/**
 * A whole number of steps, so this is the first millisecond of one and adding `STEP_MS - 1` stays
 * inside it.
 */
const now = 60_000_000 * STEP_MS

test.each([payloadString(payload), 'Uwanja wa Ngong’ ⚽ é %41'])(
  'the token is the HMAC that the server computes too: %s',
  (message) => {
    // The key is the bytes that the hex stands for, and the message is hashed as UTF-8 with the
    // step number after a colon. The second message would show a different encoding, or a `%41`
    // turned into a letter.
    const expected = createHmac('sha256', Buffer.from(SECRET, 'hex')).update(`${message}:7`)
    expect(tokenFor(SECRET, message, 7)).toBe(expected.digest('hex').slice(0, 32))
  },
)

test('a booking’s code changes exactly every 30 seconds', () => {
  const code = encodeQr(payload, SECRET, now)
  expect(encodeQr(payload, SECRET, now + STEP_MS - 1)).toBe(code)
  expect(encodeQr(payload, SECRET, now + STEP_MS)).not.toBe(code)
})

test('a code is good for one step before and after its own', () => {
  const decoded = decodeQr(encodeQr(payload, SECRET, now))
  expect(decoded?.bookingId).toBe(payload.bookingId)
  const token = decoded?.token ?? ''
  const accepted = [-2, -1, 0, 1, 2].map((steps) =>
    verifyToken(SECRET, payloadString(payload), token, now + steps * STEP_MS),
  )
  expect(accepted).toEqual([false, true, true, true, false])
})

test('a token that is only nearly right is refused', () => {
  const message = payloadString(payload)
  const token = tokenFor(SECRET, message, now / STEP_MS)
  // Keeps the length and always changes the digit, so only the comparison of the content can
  // refuse it.
  const lastDigitChanged = token.slice(0, -1) + (token.endsWith('0') ? '1' : '0')
  for (const wrong of [
    token.slice(0, -1),
    `${token}0`,
    token.toUpperCase(),
    lastDigitChanged,
    '',
  ]) {
    expect(verifyToken(SECRET, message, wrong, now)).toBe(false)
  }
  // The same message and moment accept the right token, so the refusals above come from the token
  // alone.
  expect(verifyToken(SECRET, message, token, now)).toBe(true)
})

test('a booking’s code is read only as it was drawn', () => {
  const code = encodeQr(payload, SECRET, now)
  for (const wrong of [`${code} `, `${code}\n`, `${code}0`, code.toUpperCase(), '']) {
    expect(decodeQr(wrong)).toBeNull()
  }
})

const id = payload.listingId
const signature = '0123456789abcdef01234567'
const link = `https://go.example/q/${id}/7/${signature}`

// Surrounding blanks, leading zeros in the version, and a slash, query or fragment after a link
// make no difference.
test.each([
  ` zuvo:l1:${id}:007:${signature}\n`,
  link,
  `${link}/`,
  `${link}/?from=gate#top`,
  link.replace('https', 'http'),
  encodeListingQr(id, 7, signature, 'https://go.example/'),
  encodeListingQr(id, 7, signature),
])('a listing’s code is read from %j', (text) => {
  expect(decodeListingQr(text)).toEqual({ listingId: id, version: 7, signature })
})

// A version of seven digits, a signature one digit short or long, and a slash after the form that
// isn't a link are refused.
test.each([
  link.replace('https', 'HTTPS'),
  link.replace('/7/', '/1234567/'),
  link.slice(0, -1),
  `${link}0`,
  link.replace('/q/', '//q/'),
  `zuvo:l1:${id}:7:${signature}/`,
])('%j is no listing’s code', (text) => {
  expect(decodeListingQr(text)).toBeNull()
})
