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
  // Of services
  'INVALID_START',
  'SERVICE_NOT_FOUND',
  'HOME_VISITS_NOT_ALLOWED',
  'SHOP_VISITS_NOT_OFFERED',
  'OUTSIDE_TRAVEL_AREA',
  'ADDRESS_REQUIRED',
  'HOME_MASSAGE_SCORE_TOO_LOW',
]

/** Only another choice at the place will do, mostly of the time. */
export const timeIsGone = (failure: unknown) => CODES.some((code) => isRefusal(failure, code))
