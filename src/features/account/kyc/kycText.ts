import type { KycStatus } from '@/core/api/records/identity'
import { formatDate, formatTime } from '@/core/format/dates'
import { inDays, inHours } from '@/core/format/figures'
import { unbroken } from '@/core/format/lines'
import {
  eatDateOf,
  KYC_ATTEMPTS_PER_DAY,
  KYC_PHOTO_RETENTION_MS,
  type KycIdType,
  type KycPhotoSlot,
  SUPPORT_CLOSE_MIN,
  SUPPORT_OPEN_MIN,
  SUPPORT_REPLY_TARGET_MS,
  clockOf,
} from '@/rules'

type Message = { icon: string; title: string; body: string }

/** People at ZUVO look at photos; else a partner checks the ID on a page of its own. */
export const isManual = ({ mode }: KycStatus) => mode === 'manual'

const HOURS = [SUPPORT_OPEN_MIN, SUPPORT_CLOSE_MIN]
  .map((minute) => unbroken(clockOf(minute)))
  .join(' – ')
const ATTEMPTS = `Up to ${KYC_ATTEMPTS_PER_DAY} attempts per day.`

export const TERMS = {
  manual: {
    lead: `Needed for cars, stays, home visits and paid hosting. Three quick photos — a person at ZUVO checks them, usually within ${inHours(SUPPORT_REPLY_TARGET_MS)} (${HOURS}).`,
    needed: [
      'Your ID — front and back',
      'A selfie holding your ID',
      'Good light, no glare on the card',
    ],
    consent: `I agree to ZUVO staff checking photos of my ID and a selfie to confirm who I am. The photos are kept privately and deleted ${inDays(KYC_PHOTO_RETENTION_MS)} after the check, as described in the `,
    button: 'Take the photos',
    footnote: `Only ZUVO’s review team sees your photos, and every view is logged. ${ATTEMPTS}`,
  },
  partner: {
    lead: 'Required to book and list. Takes about 2 minutes with our partner Smile ID.',
    needed: ['Your ID document', 'A selfie (we check it’s really you)', 'Good lighting'],
    consent:
      'I agree to ZUVO and Smile ID checking my ID and comparing my selfie to my ID photo, as described in the ',
    button: 'Start verification',
    footnote: `Your ID photo and selfie go directly to Smile ID and are never stored by ZUVO. ${ATTEMPTS}`,
  },
} as const

const VERIFIED: Message = {
  icon: '✅',
  title: 'You’re verified',
  body: 'You can book and list on ZUVO. Verification lasts 2 years.',
}

const LICENCE_REJECTED: Message = {
  icon: '🚗',
  title: 'Driving licence: please try again',
  body: 'We couldn’t accept your licence photo. Take it again below — the whole card, in focus.',
}

const HOLDS: Partial<Record<string, (status: KycStatus) => boolean>> = {
  licence_verified: ({ licenceStatus }) => licenceStatus === 'verified',
  licence_rejected: ({ licenceStatus }) => licenceStatus === 'rejected',
  kyc_rejected: (status) => failureText(status) !== null,
}

/** What a notification told, unless something newer has been sent or decided since. */
export const stillNews = (from: string | undefined, status: KycStatus) =>
  from && HOLDS[from]?.(status) ? from : undefined

/** What a verified person reads. `from` is the notification that led them here. */
export function verifiedMessage(from?: string): Message {
  if (from === 'licence_rejected') return LICENCE_REJECTED
  if (from !== 'licence_verified') return VERIFIED
  return {
    icon: '🚗',
    title: 'Driving licence approved',
    body: 'You can now rent cars on ZUVO.',
  }
}

/** What a notification adds for somebody who isn’t verified. */
export function bannerFor(from?: string): Message | null {
  if (from === 'licence_rejected') return LICENCE_REJECTED
  if (from !== 'kyc_rejected') return null
  return {
    icon: '🪪',
    title: 'ID check: please try again',
    body: 'We couldn’t verify your ID. See what to fix below and try again.',
  }
}

const FAILURES: Partial<Record<string, string>> = {
  DUPLICATE_ID:
    'This ID is already verified on another ZUVO account. Contact support if this is a mistake.',
  PROVIDER_UNAVAILABLE: 'Verification is temporarily unavailable. Please try again shortly.',
}

/** Why the last check failed; null when none did, or the person gave it up. */
export function failureText({ status, failureReason, rejectMessage }: KycStatus): string | null {
  if (status !== 'failed' || failureReason === 'CANCELLED') return null
  return (
    rejectMessage ||
    FAILURES[failureReason ?? ''] ||
    'We couldn’t verify your ID. Make sure the photo is clear and your face is well lit, then try again.'
  )
}

/** "We’ll reply by 12:15 and send you a notification." Another day is named, and a past one isn’t promised. */
export function replyText(dueAt: string | null, now: number): string {
  if (!dueAt) return 'We’ll notify you within a day.'
  if (Date.parse(dueAt) <= now) {
    return 'This takes us longer than usual. We’ll send you a notification as soon as it’s done.'
  }
  const isToday = eatDateOf(Date.parse(dueAt)) === eatDateOf(now)
  const day = isToday ? '' : ` on ${formatDate(dueAt)}`
  return `We’ll reply by ${formatTime(dueAt)}${day} and send you a notification.`
}

/** What a photo of the check is called, and what to mind while taking it. */
export function slotText(
  slot: KycPhotoSlot,
  { idType, challenge }: { idType: KycIdType; challenge: string },
): { title: string; hint: string } {
  const isPassport = idType === 'PASSPORT'
  switch (slot) {
    case 'front':
      return {
        title: isPassport ? 'Passport photo page' : 'Front of your ID',
        hint: 'Whole card in the frame, no glare, all text readable.',
      }
    case 'back':
      return isPassport
        ? { title: 'Passport cover', hint: 'The outside cover, flat and in focus.' }
        : { title: 'Back of your ID', hint: 'Whole card in the frame, in focus.' }
    case 'selfie':
      return {
        title: 'Selfie with your ID',
        hint: `Hold your ID next to your face and: ${challenge.toLowerCase()}.`,
      }
  }
}
