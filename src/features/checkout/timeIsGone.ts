import { isRefusal } from '@/core/api/refusal'

const CODES = [
  'SLOT_TAKEN',
  'SLOT_BLOCKED',
  'TOO_SOON',
  'CLOSED_THAT_DAY',
  // Of stays
  'INVALID_DATES',
  'BELOW_MINIMUM_NIGHTS',
  'TOO_MANY_GUESTS',
  'NEW_GUEST_LIMIT',
]

/** Only another time will do. */
export const timeIsGone = (failure: unknown) => CODES.some((code) => isRefusal(failure, code))
