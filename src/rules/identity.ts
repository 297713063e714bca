/** Checking that people are who they say they are: photos of an ID and a selfie. */
import { DAY_MS } from './internal/calendar'

export const KYC_PHOTO_SLOTS = ['front', 'back', 'selfie'] as const
export type KycPhotoSlot = (typeof KYC_PHOTO_SLOTS)[number]

/** The selfie has to show one of these, so that an old photo won't do. */
export const KYC_CHALLENGES = [
  'Touch your left ear',
  'Touch your right ear',
  'Cover one eye with your hand',
  'Give a thumbs up',
  'Hold up two fingers',
  'Hold up three fingers',
  'Touch your chin',
  'Touch the top of your head',
] as const

export const KYC_ATTEMPTS_PER_DAY = 3
export const KYC_PHOTO_RETENTION_MS = 90 * DAY_MS
/** A check left unfinished for this long counts as abandoned. */
export const KYC_ABANDONED_MS = 7 * DAY_MS

/** What a reviewer confirms. */
export const KYC_CHECKLIST = [
  'Name on the ID matches the ZUVO profile',
  'Face on the ID matches the selfie',
  'Selfie shows the requested action',
  'Original card — not a screen, printout or photocopy',
  'ID is valid (not expired) and the number looks right',
] as const

/** Why a check was turned down, as the person reads it. */
export const KYC_REJECT_REASONS = {
  BLURRY: 'A photo was blurry or too dark. Retake them in good light, holding the phone steady.',
  ID_NOT_READABLE:
    'We couldn’t read your ID. Make sure the whole card is in the frame with no glare.',
  FACE_MISMATCH:
    'Your selfie didn’t clearly match the photo on your ID. Retake the selfie facing the camera.',
  CHALLENGE_NOT_DONE:
    'Your selfie didn’t show the action we asked for. Try again and follow the instruction.',
  ID_EXPIRED: 'That ID has expired. Use a valid ID or passport.',
  NOT_ORIGINAL:
    'The photo looked like a screen, printout or photocopy. Photograph the original card.',
  NAME_MISMATCH:
    'The name on your ID doesn’t match your ZUVO profile. Update your name, then try again.',
  OTHER: 'We couldn’t verify your ID. Contact support if you need help.',
} as const
export type KycRejectReason = keyof typeof KYC_REJECT_REASONS

export type KycIdType = 'NATIONAL_ID' | 'ALIEN_CARD' | 'PASSPORT'

/** Passports have letters and digits, cards digits only. */
export function kycIdNumberProblem(
  idType: KycIdType,
  idNumber: string,
): 'INVALID_ID_NUMBER' | null {
  const form = idType === 'PASSPORT' ? /^[A-Z0-9]{6,12}$/ : /^\d{6,10}$/
  return form.test(idNumber.trim().toUpperCase()) ? null : 'INVALID_ID_NUMBER'
}

/**
 * Whether two names can be the same person's: two names in common, in any order, or one where one
 * of them has no more. The second may come with a phone number in front ("+254 712 345678 - Ada
 * Bello"). With nothing to compare, as with a name in another script, a reviewer has to look.
 */
export function kycNamesMatch(first: string, second: string): boolean {
  const one = nameParts(first)
  const other = nameParts(second.replace(/^[\d +]+- */, ''))
  const shared = [...one].filter((part) => other.has(part)).length
  return shared > 0 && shared >= Math.min(2, one.size, other.size)
}

/** "Zoë M. Bello" gives ZOE and BELLO: no accents, no initials. */
function nameParts(name: string): Set<string> {
  const letters = name
    .toUpperCase()
    .normalize('NFD')
    .replace(/[\u0300-\u036f]/g, '')
    .replace(/[^A-Z ]+/g, ' ')
  return new Set(letters.split(/ +/).filter((part) => part.length > 1))
}
