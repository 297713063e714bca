/*
 * Derives what an activity's page shows from its record and a given time: the dates to list, the
 * main button, the heading over the dates and the host's payout text. Called-off dates are dropped
 * first, and the lists of dates and the button build on what remains. Callers pass the time in, so
 * one record can give different answers as dates end.
 */
import type { Adventure, AdventureSession } from '@/core/api/records/activity'
import { serverNow } from '@/core/api/serverClock'
import { DAY_SHORT, eatSlot, inNairobi } from '@/core/format/dates'
import { percentOf, shortHours } from '@/core/format/figures'
import { KIND_NOUNS } from '@/entities/activity/looks'
import {
  ADVENTURE_RELEASE_AFTER_MS,
  EVENT_ORGANISER_FEE_BPS,
  hostFeeBps,
  HOUR_MS,
  organiserPayout,
  formatKes,
} from '@/rules'

import { covering, nameOfCover } from '../passes/covering'

/* What an activity's page works out from its record. */

export const isOver = ({ endAt }: AdventureSession, now: number) => Date.parse(endAt) <= now

/**
 * Keeps the order of sessions, which the code below relies on when it takes the first date as the
 * next.
 */
const datesNotCalledOff = ({ sessions }: Adventure) =>
  sessions.filter(({ status }) => status === 'scheduled')

export const datesAhead = (a: Adventure, now: number): AdventureSession[] =>
  datesNotCalledOff(a).filter((date) => !isOver(date, now))

/** Until the money for a date is there, its host may want to look up who came. */
function isToBePaid(a: Adventure, { going, endAt }: AdventureSession, now: number): boolean {
  // Only hosts of ticketed activities have money to wait for, and a date nobody goes to earns
  // none.
  if (!a.isHost || !a.ticketing || going === 0) return false
  // Money raised for a cause still under review keeps a finished date listed, however long ago it
  // ended.
  const awaitsReview = a.contributions?.review === 'pending' && a.contributions.raisedCents > 0
  return awaitsReview || now < Date.parse(endAt) + ADVENTURE_RELEASE_AFTER_MS
}

/** Those that the page lists. */
export const datesShown = (a: Adventure, now: number): AdventureSession[] =>
  datesNotCalledOff(a).filter((date) => !isOver(date, now) || isToBePaid(a, date, now))

/** An event with a price for each type of ticket. */
export const hasTicketTypes = ({ kind, tiers }: Adventure) => kind === 'event' && tiers.length > 0

/** What its host calls it. */
export const nameOfKind = ({ kind, ticketing }: Adventure) =>
  kind === 'event' && !ticketing ? 'fundraiser' : (KIND_NOUNS[kind] ?? KIND_NOUNS.adventure)[0]

type WayIn = { title: string } & (
  | { to: 'ticket'; ticketId: string }
  | { to: 'ticket types' }
  | { to: 'join'; dateId: string }
  | { to: 'contribute' }
)

/** What the button at the foot of the page leads to; null without one. */
export function wayIn(a: Adventure, now: number): WayIn | null {
  // Hosts get no button on their own activity, and neither does anyone while it is paused or
  // otherwise inactive.
  if (a.isHost || a.status !== 'active') return null
  const dates = datesAhead(a, now)
  // Comes before the price and ticketing checks, so someone who holds a ticket is led to it rather
  // than asked to buy again.
  const ticket = dates.find(({ myTicket }) => myTicket)?.myTicket
  if (ticket) return { to: 'ticket', title: '🎟️ View my ticket', ticketId: ticket.id }
  // Must stay ahead of the check for a next date, because contributing needs none.
  if (!a.ticketing) {
    return a.contributions?.open ? { to: 'contribute', title: '🤝 Contribute' } : null
  }
  const [next] = dates
  if (!next) return null
  // Settled before spots and passes are looked at: with several types, the price is only a "from"
  // and the choice comes first.
  if (hasTicketTypes(a)) {
    const price = a.priceCents > 0 ? `from ${formatKes(a.priceCents)}` : 'Free'
    return { to: 'ticket types', title: `Get tickets · ${price}` }
  }
  // A full date turns every kind into the waitlist, events included.
  const verb =
    next.spotsLeft <= 0 ? 'Join the waitlist' : a.kind === 'event' ? 'Get tickets' : 'Join'
  // A pass that covers the next date replaces the price: "Join with my pass" instead of "Join ·
  // KES 800".
  const pass = covering(a, next.startAt)
  const price = pass
    ? `with my ${nameOfCover(pass)}`
    : `· ${a.priceCents > 0 ? formatKes(a.price.totalCents) : 'Free'}`
  return { to: 'join', title: `${verb} ${price}`, dateId: next.id }
}

export function datesHeading(a: Adventure, now: number): string {
  const { ticketing, recurrence, weekdays, startTime } = a
  if (!ticketing) {
    return datesAhead(a, now).length > 0 ? 'Contributions close' : 'Contributions have closed'
  }
  if (recurrence !== 'weekly') return 'Dates'
  return `Every ${weekdays.map((day) => DAY_SHORT[day]).join(', ')} at ${startTime}`
}

/** What the host gets, and when. */
export function payoutText(a: Adventure): string {
  const when = `paid to your ZUVO wallet ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after each date.`
  const lessFee = `less ZUVO’s ${percentOf(EVENT_ORGANISER_FEE_BPS)}, ${when}`
  // Ticket types, or a price alongside contributions, mean that both sources are named, so no sum
  // per person is given.
  if (hasTicketTypes(a) || (a.contributionsOpen && a.priceCents > 0)) {
    return `You get each ticket’s price (and every contribution) ${lessFee}`
  }
  if (a.contributionsOpen || !a.ticketing) return `You get every contribution ${lessFee}`
  if (a.priceCents === 0) {
    return 'Free to join — tap Manage on a date to see who’s coming and scan tickets.'
  }
  // The fee depends on the kind here, unlike the event fee quoted above.
  const { netCents } = organiserPayout(a.priceCents, hostFeeBps(a.kind))
  return `You get ${formatKes(netCents)} per person, ${when}`
}

/** So many days from today, at the time of day of the last date. */
export function anotherDate({ sessions }: Adventure, days: number, now = serverNow()): Date {
  // Shifted so that the UTC getters read Nairobi time. The hour goes into eatSlot and the minutes
  // are added after it: 01:30 becomes the 01:00 slot plus 30 minutes.
  const last = inNairobi(sessions.at(-1)?.startAt ?? now)
  return new Date(
    eatSlot(days, last.getUTCHours(), now).getTime() + last.getUTCMinutes() * (HOUR_MS / 60),
  )
}
