/** The numbers printed on bookings and disputes: ZV-2025-0000042. */

export const BOOKING_REF_PREFIX = 'ZV'
export const DISPUTE_REF_PREFIX = 'DSP'

const DIGITS = 7

export function formatRef(prefix: string, year: number, sequence: number): string {
  // Ten million needs eight digits, which padStart would leave as they are and isBookingRef would
  // then refuse.
  if (!Number.isInteger(sequence) || sequence < 1 || sequence >= 10 ** DIGITS) {
    throw new Error(`sequence out of range: ${sequence}`)
  }
  return `${prefix}-${year}-${String(sequence).padStart(DIGITS, '0')}`
}

export const bookingRef = (year: number, sequence: number): string =>
  formatRef(BOOKING_REF_PREFIX, year, sequence)

export const disputeRef = (year: number, sequence: number): string =>
  formatRef(DISPUTE_REF_PREFIX, year, sequence)

/**
 * Prefix and digit count are spelled out again, so a change to BOOKING_REF_PREFIX or DIGITS has to
 * be made here too.
 */
export const isBookingRef = (text: string): boolean => /^ZV-\d{4}-\d{7}$/.test(text)
