import type { HostedAdventure } from '@/core/api/records/activity'
import type { AdventureTicket } from '@/core/api/records/ticket'
import { formatTime } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { colors } from '@/core/ui/theme'
import { ticketStatus, typeIcon } from '@/entities/activity/looks'

import { sentenceCase, type BookingsRow } from './bookingsRows'

const KIND = { event: 'Event', class: 'Class', adventure: 'Adventure' }

/** A place on a date of an activity. */
export function ticketRow(ticket: AdventureTicket): BookingsRow {
  const { id, status, waitsForApproval, spots, adventure, session } = ticket
  const { label, color } = ticketStatus(status)
  return {
    key: `t-${id}`,
    at: session.startAt,
    title: adventure.title,
    icon: typeIcon(adventure.type),
    line: joined(
      formatTime(session.startAt),
      KIND[adventure.kind] ?? KIND.adventure,
      spots > 1 && `${spots} spots`,
      waitsForApproval && 'Waiting for approval',
    ),
    status: { label: sentenceCase(label.replace(' ✓', '')), color },
    live: false,
    to: { pathname: '/adventure/ticket/[id]', params: { id } },
  }
}

/** Those that are still ahead. */
export const ticketRows = (tickets: readonly AdventureTicket[]): BookingsRow[] =>
  tickets
    .filter(({ upcoming, status }) => upcoming && status !== 'cancelled' && status !== 'expired')
    .map(ticketRow)

/** An activity of the person's own, by its next date. */
export function hostedRow(activity: HostedAdventure, now: number): BookingsRow {
  const { id, title, type, status, next } = activity
  const isPaused = status === 'paused'
  return {
    key: id,
    at: next?.startAt ?? new Date(now).toISOString(),
    title,
    icon: typeIcon(type),
    line: next
      ? `${formatTime(next.startAt)} · ${next.going}/${next.capacity} going`
      : isPaused
        ? 'Paused'
        : 'No upcoming dates',
    status: isPaused
      ? { label: 'Paused', color: colors.amber }
      : { label: next ? 'Next date' : 'No dates', color: colors.muted },
    live: false,
    undated: next === null,
    to: { pathname: '/adventure/[id]', params: { id } },
  }
}
