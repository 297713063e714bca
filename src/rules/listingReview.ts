/** What a listing needs before operations approve it, and why they send one back. */
import { GROUP_RULES, groupOf, type ListingCategory } from './categories'
import { AIRCRAFT_DOCUMENT_LABEL, AIRCRAFT_REQUIRED_DOCUMENTS } from './enquiries'
import { isOneOf } from './internal/validation'
import { SERVICE_DOCUMENT_LABEL, SERVICE_REQUIRED_DOCUMENTS } from './services'
import { STAY_DOCUMENT_LABEL, STAY_RIGHT_TO_LET } from './stays'

/** Best first: with several uploads of one document, the best of them counts. */
const DOCUMENT_STATUSES = ['accepted', 'pending', 'rejected'] as const
export type DocumentStatus = (typeof DOCUMENT_STATUSES)[number]

export type UploadedDocument = {
  kind: string
  status: DocumentStatus
  /** What the reviewer had to say. */
  note?: string | null
}

export type ListingReviewCheck = {
  code:
    'PHOTOS' | 'STAY_SETTINGS' | 'RIGHT_TO_LET' | 'SERVICE_SETTINGS' | 'SERVICE_MENU' | 'DOCUMENT'
  ok: boolean
  title: string
  /** What the owner has to do; empty when ok. */
  fix: string
  document?: string
  documentStatus?: DocumentStatus | 'missing'
}

/** A listing is ready for review when every check is ok. */
export function listingReviewChecks(listing: {
  category?: ListingCategory | null
  photos: number
  documents: readonly UploadedDocument[]
  /** Whatever is saved; only its presence counts. */
  staySettings?: unknown
  serviceSettings?: unknown
  menuItems?: number
}): ListingReviewCheck[] {
  const { category, documents } = listing
  const photos = photoCheck(listing.photos, category)
  if (!category) return [photos]

  switch (groupOf(category)) {
    case 'stays':
      return [
        photos,
        check(
          'STAY_SETTINGS',
          'Stay settings',
          !!listing.staySettings,
          'Fill in check-in and check-out times, house rules and how guests get the keys (Manage → Stay settings).',
        ),
        rightToLetCheck(documents),
      ]
    case 'services':
      return [
        photos,
        check(
          'SERVICE_SETTINGS',
          'Service settings',
          !!listing.serviceSettings,
          'Set where you work (your place or the customer’s), your area and working hours (Manage → Service settings).',
        ),
        check(
          'SERVICE_MENU',
          'A menu with prices',
          (listing.menuItems ?? 0) > 0,
          'Add at least one service with its price and time (e.g. “Haircut — KES 500, 30 min”) under Manage → Menu.',
        ),
        ...(SERVICE_REQUIRED_DOCUMENTS[category] ?? []).map((kind) =>
          documentCheck(kind, SERVICE_DOCUMENT_LABEL[kind], documents),
        ),
      ]
    case 'aircraft':
      return [
        photos,
        ...AIRCRAFT_REQUIRED_DOCUMENTS.map((kind) =>
          documentCheck(kind, AIRCRAFT_DOCUMENT_LABEL[kind], documents),
        ),
      ]
    default:
      return [photos]
  }
}

const check = (
  code: ListingReviewCheck['code'],
  title: string,
  ok: boolean,
  fix: string,
): ListingReviewCheck => ({ code, ok, title, fix: ok ? '' : fix })

const MIN_PHOTOS_WITHOUT_CATEGORY = 4

function photoCheck(photos: number, category?: ListingCategory | null): ListingReviewCheck {
  const min = category ? GROUP_RULES[groupOf(category)].minPhotos : MIN_PHOTOS_WITHOUT_CATEGORY
  const missing = min - photos
  return check(
    'PHOTOS',
    `At least ${min} photos`,
    missing <= 0,
    `You have ${photos} of the ${min} needed — add ${missing} more clear, well-lit photo${missing === 1 ? '' : 's'} of the real place.`,
  )
}

function documentCheck(
  kind: string,
  title: string,
  documents: readonly UploadedDocument[],
): ListingReviewCheck {
  const uploads = documents.filter((document) => document.kind === kind)
  const best = DOCUMENT_STATUSES.flatMap((status) =>
    uploads.filter((upload) => upload.status === status),
  )[0]
  return {
    code: 'DOCUMENT',
    ok: best?.status === 'accepted',
    title,
    fix: documentFix(best),
    document: kind,
    documentStatus: best?.status ?? 'missing',
  }
}

function documentFix(document?: UploadedDocument): string {
  switch (document?.status) {
    case 'accepted':
      return ''
    case 'pending':
      return 'Uploaded — ZUVO is checking it (usually within a working day).'
    case 'rejected':
      return `Not accepted${document.note ? `: ${document.note}` : ''}. Upload a clear photo of the whole document.`
    case undefined:
      return 'Not uploaded yet — add it under Manage → Documents.'
  }
}

/** One of several papers proves it; the one that got furthest is shown. */
function rightToLetCheck(documents: readonly UploadedDocument[]): ListingReviewCheck {
  const code = 'RIGHT_TO_LET'
  const title = 'Proof you may let this place'
  const papers = STAY_RIGHT_TO_LET.map((kind) =>
    documentCheck(kind, STAY_DOCUMENT_LABEL[kind], documents),
  )
  const best = DOCUMENT_STATUSES.flatMap((status) =>
    papers.filter((paper) => paper.documentStatus === status),
  )[0]
  if (best) return { ...best, code, title }
  return {
    code,
    ok: false,
    title,
    fix: 'Upload one of: title deed, lease, management agreement or the owner’s letter (Manage → Documents). ZUVO checks it before the stay goes live.',
    documentStatus: 'missing',
  }
}

// Sending a listing back

/** With what the owner reads for each. */
export const REVIEW_REASONS = {
  photos_quality: {
    label: 'Photos aren’t clear',
    fix: 'Retake the photos in daylight: sharp, not dark or blurry, and showing the real place (no stock photos or screenshots).',
  },
  photos_contact: {
    label: 'Contact details in photos or text',
    fix: 'Remove phone numbers, emails, links and social handles from the photos and description — guests message and pay through ZUVO.',
  },
  description: {
    label: 'Description too short or unclear',
    fix: 'Say what guests get, what’s included and anything they should know (size, rules, parking), in a few clear sentences.',
  },
  title: {
    label: 'Title doesn’t describe it',
    fix: 'Use a plain title that says what and where, e.g. “5-a-side astroturf, Kilimani”.',
  },
  location: {
    label: 'Map pin in the wrong place',
    fix: 'Move the pin to the exact entrance and check the address (Manage → Location).',
  },
  category: {
    label: 'Wrong category',
    fix: 'Pick the category that matches what you’re offering (Manage → Details), or contact support if none fits.',
  },
  price: {
    label: 'Price looks wrong',
    fix: 'Check the price and the unit (per hour, per day, per night) — it should be the full price before ZUVO’s fees.',
  },
  duplicate: {
    label: 'Already listed',
    fix: 'This place is already on ZUVO. Edit the existing listing instead of creating a new one.',
  },
  not_allowed: {
    label: 'Not something ZUVO lists',
    fix: 'This isn’t allowed on ZUVO. Contact support if you think that’s a mistake.',
  },
} as const
export type ReviewReason = keyof typeof REVIEW_REASONS

export const isReviewReason = (text: string): text is ReviewReason =>
  isOneOf(Object.keys(REVIEW_REASONS), text)
