import type { KycStatus } from '@/core/api/records/identity'

import { failureText, replyText, stillNews } from './kycText'

const failed = (more: Partial<KycStatus>) =>
  failureText({ status: 'failed', rejectMessage: null, ...more } as KycStatus)

test('a failed check says why, in the reviewer’s words first', () => {
  const reason = { failureReason: 'DUPLICATE_ID' }
  expect(failed({ ...reason, rejectMessage: 'Too dark.' })).toBe('Too dark.')
  expect(failed(reason)).toMatch(/^This ID is already verified on another/)
  expect(failed({ failureReason: 'ODD' })).toMatch(/^We couldn’t verify your ID/)
  expect(failed({ failureReason: 'CANCELLED' })).toBeNull()
  expect(failed({ status: 'pending' })).toBeNull()
})

test('a reply on another day in Nairobi names it', () => {
  const now = Date.parse('2027-01-12T20:30:00+03:00')
  expect(replyText('2027-01-12T21:30:00+03:00', now)).toMatch(/by 21:30 and send/)
  expect(replyText('2027-01-13T00:30:00+03:00', now)).toMatch(/by 00:30 on Wed, 13 Jan and send/)
  expect(replyText('2027-01-12T08:30:00+03:00', now)).toMatch(/^This takes us longer/)
})

test.each([
  ['kyc_rejected', { status: 'failed' }, { status: 'pending' }],
  ['licence_rejected', { licenceStatus: 'rejected' }, { licenceStatus: 'pending' }],
  ['licence_verified', { licenceStatus: 'verified' }, { licenceStatus: 'rejected' }],
])('“%s” is told until something newer has happened', (from, then, now) => {
  expect(stillNews(from, then as KycStatus)).toBe(from)
  expect(stillNews(from, now as KycStatus)).toBeUndefined()
})
