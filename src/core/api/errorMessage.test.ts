import { ApiError } from './client'
import { errorMessage } from './errorMessage'

const GENERAL = 'Something went wrong. Please try again.'

const refused = (code: string, details?: Record<string, unknown>) =>
  errorMessage(new ApiError(400, code, undefined, details))

test('no raw code, status or server wording reaches people', () => {
  expect(errorMessage(new Error('boom'))).toBe(GENERAL)
  expect(errorMessage('boom')).toBe(GENERAL)
  expect(errorMessage(undefined)).toBe(GENERAL)
  expect(refused('HTTP_500')).toBe(GENERAL)
  expect(refused('starts_at must be a date')).toBe(GENERAL)
  expect(refused('constructor')).toBe(GENERAL)
})

test('a code is told in its own words', () => {
  expect(refused('NETWORK')).toBe('No connection. Check your internet and try again.')
  expect(refused('INVALID_DURATION')).toBe(
    'Durations go in 15-minute steps, from 15 minutes to 12 hours.',
  )
})

test('the wait for another code is the server’s, or a minute', () => {
  expect(errorMessage(new ApiError(429, 'OTP_RESEND_TOO_SOON', 42))).toBe(
    'Wait 42s before requesting another code.',
  )
  expect(refused('OTP_RESEND_TOO_SOON')).toBe('Wait 60s before requesting another code.')
})

test('a company that ZUVO has stopped isn’t said to be new', () => {
  const told = (status?: string) => refused('COMPANY_NOT_ACTIVE', { company_status: status })
  expect(told('pending')).toMatch(/^This company account isn’t active yet/)
  expect(told()).toBe(told('pending'))
  expect(told('suspended')).toMatch(/^ZUVO has paused this company account/)
  expect(told('rejected')).toMatch(/^ZUVO hasn’t approved this company account/)
})

test('a limit below what is booked says how low it can go, and until when', () => {
  const at = '2025-02-03T21:30:00Z'
  expect(refused('CAPACITY_BELOW_BOOKED', { booked: 12, at })).toBe(
    '12 places are booked on Tue, 4 Feb at 00:30 — you can lower it to 12 or more until then.',
  )
  expect(refused('DAY_PASSES_BELOW_SOLD', { booked: 8, at })).toBe(
    '8 day passes are sold on Tue, 4 Feb — you can lower it to 8 or more until then.',
  )
  expect(refused('CAPACITY_BELOW_BOOKED', { booked: 12 })).toBe(GENERAL)
  expect(refused('DAY_PASSES_BELOW_SOLD', { at })).toBe(GENERAL)
})

test.each([
  ['PHOTOS_REQUIRED:5', 'Add at least 5 photos before this listing can go live.'],
  ['PHOTOS_REQUIRED:some', GENERAL],
  [
    'DOCUMENTS_REQUIRED:air_operator_certificate,aircraft_insurance',
    'ZUVO needs to accept your KCAA Air Operator Certificate (AOC) and Aircraft insurance (hull and passenger liability) before this goes live.',
  ],
  [
    'DOCUMENTS_REQUIRED:business_permit,therapist_cert,noise_permit',
    'ZUVO needs to accept your business permit for the premises and massage therapist certificate and noise_permit before this goes live.',
  ],
  [
    'CALENDAR_UNREADABLE:404',
    'We couldn’t read that calendar link. Copy the full link (ending in .ics) from the other app and try again.',
  ],
])('%s', (code, text) => expect(refused(code)).toBe(text))
