/** A person's account: their name, signing in, e-mail preferences, closing it, and the app's own version. */
import { DAY_MS } from './internal/calendar'
import { ANDROID_STORE_URL, IOS_STORE_URL } from './internal/settings'
import { normalizePhone } from './phones'
import { MINUTE_MS } from './time'

// What people say of themselves

/** Characters, the fewest and the most. */
export const PERSON_NAME_LENGTH = [2, 120] as const
/** Characters */
export const PERSON_BIO_MAX = 160
export const JOB_TITLE_MAX = 60

// Signing in

/** The address in lower case and without spaces around it, or null when it can't be one. */
export function normalizeEmail(text?: string | null): string | null {
  const email = (text ?? '').trim().toLowerCase()
  if (email.length < 6 || email.length > 254 || email.includes('..')) return null
  return /^[a-z0-9._%+-]+@[a-z0-9.-]+\.[a-z]{2,}$/.test(email) ? email : null
}

export type Identifier = { kind: 'phone' | 'email'; value: string }

/** What someone signs in with: a phone number or, when there is an "@" in it, an e-mail address. */
export function parseIdentifier(text: string): Identifier | null {
  const kind = text.includes('@') ? 'email' : 'phone'
  const value = kind === 'email' ? normalizeEmail(text) : normalizePhone(text)
  return value === null ? null : { kind, value }
}

export const PASSWORD_MIN = 8
export const PASSWORD_MAX = 128

/** Wrong passwords in a row after which signing in is locked. */
export const LOGIN_MAX_FAILURES = 5
export const LOGIN_LOCK_MS = 15 * MINUTE_MS

/** How long the link in a mail shows that an address is somebody's own. */
export const EMAIL_LINK_MS = 7 * DAY_MS
export const EMAIL_LINKS_PER_HOUR = 3

export type PasswordProblem =
  | 'PASSWORD_TOO_SHORT'
  | 'PASSWORD_TOO_LONG'
  | 'PASSWORD_TOO_WEAK'
  | 'PASSWORD_IS_PHONE'
  | 'PASSWORD_IS_EMAIL'

export function passwordProblem(
  password: string,
  owner: { phone?: string | null; email?: string | null } = {},
): PasswordProblem | null {
  if (password.length < PASSWORD_MIN) return 'PASSWORD_TOO_SHORT'
  if (password.length > PASSWORD_MAX) return 'PASSWORD_TOO_LONG'
  if (!/[a-z]/i.test(password) || !/\d/.test(password)) return 'PASSWORD_TOO_WEAK'
  if (holdsPhone(password, owner.phone ?? '')) return 'PASSWORD_IS_PHONE'
  if (holdsEmailName(password, owner.email ?? '')) return 'PASSWORD_IS_EMAIL'
  return null
}

/** In any of its forms, and also only its last seven digits. */
function holdsPhone(password: string, phone: string): boolean {
  const digits = password.replace(/\D/g, '')
  const number = phone.replace(/\D/g, '')
  if (number === '' || digits.length < 7) return false
  return number.endsWith(digits.slice(-9)) || digits.endsWith(number.slice(-9))
}

function holdsEmailName(password: string, email: string): boolean {
  const [name = ''] = email.toLowerCase().split('@')
  return name.length >= 4 && password.toLowerCase().includes(name)
}

// E-mail preferences

export const EMAIL_CATEGORIES = [
  'activity',
  'owner_reports',
  'company_reports',
  'marketing',
] as const
export type EmailCategory = (typeof EMAIL_CATEGORIES)[number]

export const EMAIL_CATEGORY_LABEL: Record<EmailCategory, string> = {
  activity: 'Booking and payment updates',
  owner_reports: 'Owner reports (monthly statement, weekly digest)',
  company_reports: 'Company reports (monthly summary)',
  marketing: 'News and offers from ZUVO',
}

export const EMAIL_CATEGORY_HELP: Record<EmailCategory, string> = {
  activity:
    'Email copies of bookings, payments, payouts, quotes and approvals. They are always in the app too.',
  owner_reports:
    'For owners: last month’s statement on the 1st, and a short weekly digest of views, bookings and free slots.',
  company_reports:
    'For company admins and finance: last month’s spend, wellness take-up and the month ahead, on the 1st.',
  marketing: 'Occasional news, new features and offers. Off unless you turn it on.',
}

export const EMAIL_CATEGORY_DEFAULT: Record<EmailCategory, boolean> = {
  activity: true,
  owner_reports: true,
  company_reports: true,
  marketing: false,
}

export const isEmailCategory = (value: unknown): value is EmailCategory =>
  EMAIL_CATEGORIES.some((category) => category === value)

// Closing an account

/** What has to be finished first, in the order in which it is told. */
export const DELETION_BLOCKERS = [
  'BOOKINGS_ACTIVE',
  'EARNINGS_PENDING',
  'DISPUTE_OPEN',
  'PAYOUT_IN_PROGRESS',
  'WALLET_NOT_EMPTY',
  'EVENTS_UPCOMING',
  'TICKETS_UPCOMING',
  'TEAM_CAPTAIN',
  'LEAGUE_RUNNING',
] as const
export type DeletionBlocker = (typeof DELETION_BLOCKERS)[number]

export const DELETION_BLOCKER_TEXT: Record<DeletionBlocker, string> = {
  BOOKINGS_ACTIVE:
    'You have a booking that hasn’t finished (as renter or owner). Finish or cancel it first.',
  EARNINGS_PENDING:
    'Money from a finished booking or event is still on its way to your wallet. Try again once it has arrived.',
  DISPUTE_OPEN: 'A dispute you’re part of is still open.',
  PAYOUT_IN_PROGRESS: 'A withdrawal to M-Pesa is still in progress.',
  WALLET_NOT_EMPTY: 'Your ZUVO wallet still has money in it. Withdraw it to M-Pesa first.',
  EVENTS_UPCOMING:
    'You’re hosting an adventure or event with upcoming dates. Cancel or end them first.',
  TICKETS_UPCOMING: 'You have tickets for an upcoming adventure or event. Cancel them first.',
  TEAM_CAPTAIN: 'You captain a team with other players. Hand the captaincy to someone else first.',
  LEAGUE_RUNNING: 'You organise a league that hasn’t finished.',
}

/**
 * Whether nothing but the wallet keeps an account from being deleted. Then people take what is in it with
 * them, however little, and without a fee. A withdrawal that is under way ends by itself.
 */
export const isWalletLast = (blockers: readonly string[]): boolean =>
  blockers.every((code) => code === 'WALLET_NOT_EMPTY' || code === 'PAYOUT_IN_PROGRESS')

/** Typed by the person, to confirm. */
export const DELETE_CONFIRM_WORD = 'DELETE'

export const DELETION_SUMMARY = {
  removed: [
    'Your name, email, date of birth, area, @handle and sign-in details',
    'Your listings, photos, wall posts and free-agent profile',
    'The text of your chat messages',
    'Your notifications and devices',
  ],
  kept: [
    'Booking, payment and payout records — 7 years, as Kenyan tax law requires (with your name removed)',
    'ID check records — 5 years, encrypted, for fraud prevention, then deleted',
    'Reviews you wrote, shown as “Deleted user”',
  ],
} as const

/** How long things stay stored. */
export const RETENTION = {
  gpsMs: 90 * DAY_MS,
  chatMs: 730 * DAY_MS,
  notificationsMs: 365 * DAY_MS,
  bookingPhotosMs: 730 * DAY_MS,
  kycAfterDeletionMs: 1825 * DAY_MS,
  propertyDocsAfterRemovalMs: 730 * DAY_MS,
  listingViewsMs: 400 * DAY_MS,
} as const

// Versions

/** The legal terms in force, named by their date. */
export const LEGAL_VERSION = '2026-11-21'

export const APP_STORE_URLS = { android: ANDROID_STORE_URL, ios: IOS_STORE_URL } as const

/** One to three numbers: "1", "1.4" or "1.4.2". */
export const isVersion = (text: string): boolean => /^\d+(\.\d+){0,2}$/.test(text)

/**
 * Below 0 when `a` is the older one, above 0 when it is the newer. Numbers are compared as
 * numbers (1.9 is older than 1.10), what follows them is ignored (1.2.3-beta equals 1.2.3), and
 * a missing part counts as 0.
 */
export function compareVersions(a: string, b: string): number {
  const numbersOf = (version: string) =>
    version.split('.').map((part) => Number.parseInt(part, 10) || 0)
  const left = numbersOf(a)
  const right = numbersOf(b)

  for (let place = 0; place < Math.max(left.length, right.length); place++) {
    const difference = (left[place] ?? 0) - (right[place] ?? 0)
    if (difference !== 0) return difference
  }
  return 0
}
