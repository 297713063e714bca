import type { Booking, BookingSession } from '@/core/api/records/booking'
import { countdown, twoDigits } from '@/core/format/dates'
import { HOUR_MS, isStayCategory, MINUTE_MS, overtimeMinutes, formatKes } from '@/rules'

// How far the session is

/** Where a running session stands. Times in milliseconds, money in cents. */
export type SessionState =
  | { kind: 'running'; end: number; leftMs: number; progress: number }
  /** The paid time is over; until `closesAt` more of it can be bought. */
  | { kind: 'timeUp'; paidEnd: number; closesAt: number; leftMs: number; open: boolean }
  /** Every full minute costs extra. */
  | { kind: 'late'; end: number; minutes: number; rateCents: number; costCents: number }

type Started = Pick<Booking, 'endDatetime' | 'timer'>

/** Goes by the booking alone until its session has been read. */
export function sessionState(
  { endDatetime, timer }: Started,
  session: BookingSession | undefined,
  now: number,
): SessionState {
  const end = Date.parse(session?.scheduled_end ?? endDatetime)
  const window = session?.extend_window
  const leftMs = Math.max(0, end - now)

  // Only the server knows whether being late costs anything here.
  if (session && !window && leftMs === 0) {
    const minutes = overtimeMinutes(end, now)
    const rateCents = session.overtime?.rate_per_min_cents ?? 0
    return { kind: 'late', end, minutes, rateCents, costCents: minutes * rateCents }
  }
  if (window?.time_up) {
    const closesAt = Date.parse(window.closes_at)
    return {
      kind: 'timeUp',
      paidEnd: Date.parse(window.paid_end),
      closesAt,
      leftMs: Math.max(0, closesAt - now),
      open: window.open,
    }
  }
  const start = Date.parse(timer?.actualStart ?? '')
  const progress = (now - start) / Math.max(1, end - start)
  return { kind: 'running', end, leftMs, progress: Math.min(1, Math.max(0, progress)) }
}

/** Whichever of the two was read last knows of the time that was bought. */
export const isExtended = ({ endDatetime, timer }: Started, session: BookingSession | undefined) =>
  timer?.status === 'extended' ||
  Date.parse(session?.scheduled_end ?? endDatetime) > Date.parse(endDatetime)

/** "1h 05m", under an hour "9:07". */
export function timeLeft(ms: number): string {
  if (ms < HOUR_MS) return countdown(ms)
  const minutes = Math.floor(ms / MINUTE_MS)
  return `${Math.floor(minutes / 60)}h ${twoDigits(minutes % 60)}m`
}

// More time

type ExtensionOption = NonNullable<BookingSession['extension_options']>[number]

/** "30 min", "1.5 hr", "1 day". */
export function extensionLength(minutes: number): string {
  if (minutes >= 1440) return `${minutes / 1440} day`
  return minutes >= 60 ? `${minutes / 60} hr` : `${minutes} min`
}

/** Why some of the extensions can't be had; null when nothing is in their way. */
export function extensionClash(options: readonly ExtensionOption[]): string | null {
  // One that would be over already is nobody's fault, and the longer ones stand beside it.
  const clashes = options.some(
    ({ available, reason }) => !available && reason !== 'EXTENSION_TOO_SHORT',
  )
  if (!clashes) return null
  return options.some(({ available }) => available)
    ? 'Longer extensions clash with the next booking.'
    : 'Can’t extend — the next slot is booked.'
}

// Ending it

type EndWords = {
  button: string
  title: string
  message: string
  /** The answers to the question. */
  keep: string
  end: string
}

/** What is said when either side ends a session, with the cost of being late up to now. */
export function endWords(
  { listing, serviceName }: Pick<Booking, 'listing' | 'serviceName'>,
  state: SessionState,
  isRenter: boolean,
): EndWords {
  const isStay = isStayCategory(listing?.category)
  const late = state.kind === 'late' && state.costCents > 0 ? state : null
  const cost = late && formatKes(late.costCents)

  const unpaidTime = isRenter
    ? 'It comes from your deposit first; any rest is an M-Pesa prompt.'
    : 'It goes to you with your earnings.'
  const message = late
    ? `Overtime so far: ${cost} (${late.minutes} min). ${unpaidTime}`
    : isRenter
      ? 'Unused time is not refunded.'
      : 'This ends the renter’s session now.'

  if (isStay) {
    return {
      button: late ? `Check out now — ${cost} late check-out` : 'Check out',
      title: isRenter ? 'Check out now?' : 'Check the guest out?',
      message,
      keep: 'Not yet',
      end: 'Check out',
    }
  }
  return {
    button: serviceName
      ? 'Done — end the appointment'
      : late
        ? `End now — ${cost} overtime`
        : 'End session',
    title: isRenter ? 'End session now?' : 'End the session?',
    message,
    keep: 'Keep going',
    end: 'End session',
  }
}
