import type { Booking, BookingStatus } from '@/core/api/records/booking'
import { tone } from '@/core/ui/theme'
import { wordsFor } from '@/core/wordsFor'

export type StatusLook = {
  label: string
  /** Of the text. */
  color: string
  /** Behind the text, in a pill. */
  tint: string
  icon: string
}

/** How every screen names a booking's status. */
export const STATUS: Readonly<Record<BookingStatus, StatusLook>> = {
  pending_payment: { label: 'PENDING PAYMENT', ...tone.amber, icon: '⏳' },
  payment_failed: { label: 'PAYMENT FAILED', ...tone.red, icon: '✕' },
  confirmed: { label: 'CONFIRMED', ...tone.blue, icon: '✓' },
  active: { label: 'ACTIVE NOW', ...tone.green, icon: '●' },
  completed: { label: 'COMPLETED', ...tone.forest, icon: '✓' },
  cancelled_renter: { label: 'CANCELLED', ...tone.grey, icon: '–' },
  cancelled_owner: { label: 'CANCELLED BY OWNER', ...tone.grey, icon: '–' },
  disputed: { label: 'DISPUTED', ...tone.violet, icon: '⚖' },
  refunded: { label: 'REFUNDED', ...tone.teal, icon: '↩' },
}

export const statusLook = wordsFor<BookingStatus, StatusLook>(STATUS, (words) => ({
  label: words.toUpperCase(),
  ...tone.grey,
  icon: '•',
}))

type Stage = Pick<Booking, 'status'>

/** A newer server may have more of them. Of such a booking only its time tells whether it is over. */
export const isOfNewStatus = ({ status }: Stage) => !Object.hasOwn(STATUS, status)

/** Its time is held for the renter, or was. */
export const isUnpaid = ({ status }: Stage) =>
  status === 'pending_payment' || status === 'payment_failed'

/** Whoever was asked to pay for it declined, or didn’t answer in time. */
export const wasNotApproved = ({
  status,
  waitsForApproval,
}: Pick<Booking, 'status' | 'waitsForApproval'>) =>
  status === 'payment_failed' && Boolean(waitsForApproval)

/** A hold counts until it ends, whether or not the server has closed it since. */
export const isHeld = (
  { status, holdExpiresAt }: Pick<Booking, 'status' | 'holdExpiresAt'>,
  now: number,
) => status === 'pending_payment' && holdExpiresAt !== null && Date.parse(holdExpiresAt) > now

/** Its time is the renter's, and isn't over. */
export const isTheirs = ({ status }: Stage) => status === 'confirmed' || status === 'active'

type Badged = Pick<
  Booking,
  'status' | 'waitsForApproval' | 'isMembership' | 'packVisits' | 'visitsUsed'
> & {
  timer?: Booking['timer']
  visitedToday?: boolean
  isNoShow?: boolean
}

/** Whoever never came has completed nothing, whatever its status says. */
export const isNoShow = ({
  status,
  timer,
  isNoShow: isOne = timer?.status === 'no_show',
}: Pick<Badged, 'status' | 'timer' | 'isNoShow'>) => status === 'completed' && isOne

const NO_SHOW: StatusLook = { label: 'NO-SHOW', ...tone.red, icon: '✕' }

/** How a booking stands, for its page and the lists. */
export function lookOf(booking: Badged): StatusLook {
  if (isNoShow(booking)) return NO_SHOW
  const look = statusLook(booking.status)
  return { ...look, label: ownLabel(booking) ?? look.label }
}

/**
 * What a booking says in place of its status: "NOT APPROVED", or "VALID · 7 VISITS LEFT" while a
 * membership or visit pack runs.
 */
function ownLabel(booking: Badged): string | undefined {
  if (wasNotApproved(booking)) return 'NOT APPROVED'
  if (!booking.isMembership || booking.status !== 'active') return undefined
  if (booking.visitedToday) return 'CHECKED IN TODAY'
  // Lists may leave the count out: then nothing is known about what is left.
  if (!booking.packVisits || booking.visitsUsed === undefined) return 'VALID'
  return `VALID · ${Math.max(0, booking.packVisits - booking.visitsUsed)} VISITS LEFT`
}
