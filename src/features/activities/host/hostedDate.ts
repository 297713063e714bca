import type { HostedSession, SessionAttendee, WaitlistPlace } from '@/core/api/records/activity'
import { formatKes, joined } from '@/core/format'
import { ADVENTURE_CHECK_IN_FROM_MS, hostFeeBps } from '@/rules'

/* What a host's page of one date works out from its record. `at` is when that was read. */

export const isCheckInOpen = ({ status, startAt, endAt }: HostedSession, at: number) =>
  status === 'scheduled' &&
  at >= Date.parse(startAt) - ADVENTURE_CHECK_IN_FROM_MS &&
  at <= Date.parse(endAt)

export const canCancel = ({ status, startAt }: HostedSession, at: number) =>
  status === 'scheduled' && Date.parse(startAt) > at

export function statusLine({ status, cancelReason, ...date }: HostedSession): string {
  if (status === 'cancelled') return joined('CANCELLED', cancelReason)
  const { going, capacity, checkedIn, waitlist } = date
  const waiting = waitlist ? ` · ${waitlist} waiting` : ''
  return `${going}/${capacity} going · ${checkedIn} checked in${waiting}`
}

/** "Asha Wanjiru +2" */
export const groupName = ({ name, spots }: { name: string; spots: number }) =>
  spots > 1 ? `${name} +${spots - 1}` : name

/** Lines don't break after its hyphen. */
const whole = (ref: string) => ref.replaceAll('-', '-\u2060')

/** "VIP · Trusted · @asha_w · TK-00012" */
export const aboutAttendee = ({ tierName, band, handle, ticketRef }: SessionAttendee) =>
  joined(tierName, band, handle && `@${handle}`, whole(ticketRef))

export const placeInLine = ({ name, spots, status }: WaitlistPlace, index: number) =>
  `${index + 1}. ${name}${spots > 1 ? ` (${spots})` : ''}${
    status === 'offered' ? ' — offered a spot' : ''
  }`

/** What the host gets for the date, or has got; null when there is no money in it. */
export function earnings(date: HostedSession): { heading: string; fee?: string } | null {
  const { adventure, releasedAt, hostEarningCents, organiserFeeCents } = date
  const { expectedEarningCents, expectedGrossCents, expectedFeeCents } = date
  const kind = adventure.kind ?? 'adventure'
  const percent = hostFeeBps(kind) / 100
  if (releasedAt) {
    return {
      heading: `Paid ${formatKes(hostEarningCents)} to your wallet`,
      fee: organiserFeeCents
        ? `After ZUVO’s ${percent}% fee (${formatKes(organiserFeeCents)})`
        : undefined,
    }
  }
  if (!expectedEarningCents) return null
  const source = kind === 'event' ? 'tickets and contributions' : 'tickets'
  return {
    heading: `You’ll earn ${formatKes(expectedEarningCents)}`,
    fee: expectedFeeCents
      ? `${formatKes(expectedGrossCents ?? 0)} from ${source}, less ZUVO’s ${percent}% (${formatKes(expectedFeeCents)})`
      : undefined,
  }
}
