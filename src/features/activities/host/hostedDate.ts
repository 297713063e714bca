import type { HostedSession, SessionAttendee, WaitlistPlace } from '@/core/api/records/activity'
import { percentOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { ADVENTURE_CHECK_IN_FROM_MS, hostFeeBps, organiserPayout, formatKes } from '@/rules'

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

/** What is taken off before the host gets the rest: ZUVO's share, and what Boost costs. */
function takenOff(feeBps: number, netCents: number, takenCents: number) {
  const { feeCents } = organiserPayout(netCents + takenCents, feeBps)
  const boostCents = Math.max(0, takenCents - feeCents)
  return {
    fee: formatKes(takenCents - boostCents),
    andBoost: boostCents > 0 ? ` and Boost (${formatKes(boostCents)})` : '',
  }
}

/** What the host gets for the date, or has got; null when there is no money in it. */
export function earnings(date: HostedSession): { heading: string; fee?: string } | null {
  const { adventure, releasedAt, hostEarningCents, organiserFeeCents } = date
  const { expectedEarningCents, expectedGrossCents, expectedFeeCents } = date
  const kind = adventure.kind ?? 'adventure'
  const feeBps = hostFeeBps(kind)
  if (releasedAt) {
    const heading = `Paid ${formatKes(hostEarningCents)} to your wallet`
    if (!organiserFeeCents) return { heading }
    const { fee, andBoost } = takenOff(feeBps, hostEarningCents, organiserFeeCents)
    return { heading, fee: `After ZUVO’s ${percentOf(feeBps)} fee (${fee})${andBoost}` }
  }
  if (!expectedEarningCents) return null
  const heading = `You’ll earn ${formatKes(expectedEarningCents)}`
  if (!expectedFeeCents) return { heading }
  const source = kind === 'event' ? 'tickets and contributions' : 'tickets'
  const { fee, andBoost } = takenOff(feeBps, expectedEarningCents, expectedFeeCents)
  return {
    heading,
    fee: `${formatKes(expectedGrossCents ?? 0)} from ${source}, less ZUVO’s ${percentOf(feeBps)} (${fee})${andBoost}`,
  }
}
