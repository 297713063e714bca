/*
 * Pins the printed form of references, the range of sequences they accept and how strict the check
 * is.
 */
import { bookingRef, disputeRef, isBookingRef } from './references'

test('references carry the year and seven digits', () => {
  expect(bookingRef(2025, 42)).toBe('ZV-2025-0000042')
  expect(disputeRef(2025, 9_999_999)).toBe('DSP-2025-9999999')
})

test.each([0, 10_000_000, 1.5])('%d is no sequence', (sequence) => {
  expect(() => bookingRef(2025, sequence)).toThrow(`sequence out of range: ${sequence}`)
})

test('a booking reference is told from other text', () => {
  // The last text fails because $ without the m flag matches only at the very end, not before a
  // line break.
  const texts = [
    'ZV-2025-0000042',
    'ZV-25-0000042',
    'zv-2025-0000042',
    'ZV-2025-42',
    'ZV-2025-0000042\n',
  ]
  expect(texts.filter(isBookingRef)).toEqual(['ZV-2025-0000042'])
})
