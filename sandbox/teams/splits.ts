import type { BookingSplit, OwedShare, SplitMember } from '@/core/api/records/split'
import {
  SPLIT_COLLECTION_AFTER_END_MS,
  SPLIT_MAX_MEMBERS,
  SPLIT_MAX_REMINDERS,
  SPLIT_REMINDER_COOLDOWN_MS,
  splitShares,
} from '@/rules'

import { notify, tellBothSides } from '../bookings/news'
import type { StoredBooking } from '../bookings/records'
import { opponentsPartOf } from '../challenges/challenges'
import { kept } from '../kept'
import { askForMoney } from '../payments/attempts'
import type { Payment } from '../payments/records'
import { moveMoney } from '../payments/wallet'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { takeOver } from './payingBack'
import type { StoredMember } from './records'
import { nameOf, teamWith } from './teams'

type Share = SplitMember & Pick<StoredMember, 'personId' | 'phone'>
type Split = {
  bookingId: string
  organiserShare: number
  members: Share[]
  /** When everybody was last reminded, and how often. */
  remindedAt: number
  reminders: number
}

/** By the ids of their bookings. */
const splitsOf = kept(() => new Map<string, Split>())

const GOES_ON: readonly StoredBooking['status'][] = ['confirmed', 'active', 'completed']
const isDue = ({ status }: Share) => status === 'pending' || status === 'failed'

function collects(world: World, { status, endDatetime }: StoredBooking): boolean {
  const until = Date.parse(endDatetime) + SPLIT_COLLECTION_AFTER_END_MS
  return GOES_ON.includes(status) && world.now() < until
}

/** Teammates who can be asked for a part, by their ids in the team. */
export function teammatesIn(
  world: World,
  organiser: Person,
  teamId: string | null | undefined,
  ids: unknown,
) {
  const members = teamWith(world, teamId ?? '')?.members ?? []
  const wanted = Array.isArray(ids) ? [...new Set(ids as unknown[])] : []
  const asked = wanted.map((id) => members.find((member) => member.id === id))
  const isSquad = asked.every(
    (member) => member?.status === 'active' && member.personId !== organiser.id,
  )
  return isSquad && asked.length > 0 && asked.length <= SPLIT_MAX_MEMBERS
    ? asked.filter((member) => member !== undefined)
    : refuse(400, 'INVALID_SPLIT_MEMBERS')
}

/** Asks teammates for equal parts of what the organiser has paid. */
export function createSplit(sandbox: Sandbox, booking: StoredBooking, memberIds: unknown) {
  const { world } = sandbox
  const organiser = world.people.get(booking.renterId) ?? refuse(404, 'NOT_FOUND')
  if (splitsOf(world).has(booking.id)) refuse(409, 'SPLIT_EXISTS')
  if (!collects(world, booking)) refuse(409, 'SPLIT_WINDOW_CLOSED')
  const asked = teammatesIn(world, organiser, booking.teamId, memberIds)
  const { totalCharged, depositAmount, sponsorPaidCents = 0 } = booking
  const paidCents =
    totalCharged - depositAmount - sponsorPaidCents - opponentsPartOf(world, booking)
  const [organiserShare = 0, ...shares] = splitShares(paidCents, asked.length + 1)
  if (!shares[0]) refuse(400, 'SPLIT_TOO_SMALL')
  const split: Split = {
    bookingId: booking.id,
    organiserShare,
    remindedAt: world.now(),
    reminders: 0,
    members: asked.map((member, index) => {
      const { id, personId, phone } = member
      return {
        ...{ id, name: nameOf(world, member), personId, phone, status: 'pending' },
        amount: shares[index] ?? 0,
      }
    }),
  }
  splitsOf(world).set(booking.id, split)
  for (const share of split.members) askFor(sandbox, booking, share)
  tellBothSides(sandbox, booking)
}

/** Sends the prompt for a share. Who has no account gets it too, where they were invited. */
function askFor(sandbox: Sandbox, booking: StoredBooking, share: Share, otherPhone?: string) {
  const person = sandbox.world.people.get(share.personId ?? '')
  const phone = otherPhone ?? person?.phone ?? share.phone
  if (!phone) return
  share.status = 'pending'
  askForMoney(sandbox, {
    by: 'mpesa',
    phone,
    payerId: person?.id ?? null,
    forId: booking.id,
    purpose: `split:${share.id}`,
    amountCents: share.amount,
    text: `Your share of ${booking.bookingRef}`,
    spend: (payment) => collect(sandbox, booking, share, payment),
    onFail: () => {
      if (share.status === 'pending') share.status = 'failed'
      tellBothSides(sandbox, booking)
    },
  })
  if (!person) return
  notify(sandbox, person.id, booking, {
    title: 'Your share of the game',
    body: booking.listing?.title,
    route: '/teams',
  })
}

/** A share has arrived: it is the organiser's, and counts as paid by the teammate from then on. */
function collect(sandbox: Sandbox, booking: StoredBooking, share: Share, payment: Payment) {
  if (!isDue(share) || !collects(sandbox.world, booking)) return false
  share.status = 'paid'
  takeOver(booking, payment)
  moveMoney(sandbox, booking.renterId, {
    type: 'split_reimbursement',
    amountCents: payment.amountCents,
    notes: `${share.name}, ${booking.bookingRef}`,
  })
  tellBothSides(sandbox, booking)
  return true
}

const splitOf = (world: World, { id }: StoredBooking): Split =>
  splitsOf(world).get(id) ?? refuse(404, 'SPLIT_NOT_FOUND')

export function viewSplit(world: World, booking: StoredBooking, viewer: Person): BookingSplit {
  const { organiserShare, members } = splitOf(world, booking)
  const sumOf = (shares: Share[]) => shares.reduce((sum, { amount }) => sum + amount, 0)
  const due = members.filter(isDue)
  const isOpen = due.length > 0 && collects(world, booking)
  return {
    status: isOpen ? 'collecting' : due.length > 0 ? 'closed' : 'complete',
    isOrganiser: booking.renterId === viewer.id,
    organiserShare,
    collected: sumOf(members.filter(({ status }) => status === 'paid')),
    outstanding: sumOf(due),
    members: members.map(({ id, name, status, amount }) => ({ id, name, status, amount })),
  }
}

function openShare(sandbox: Sandbox, booking: StoredBooking, isIt: (share: Share) => boolean) {
  const share = splitOf(sandbox.world, booking).members.find(isIt) ?? refuse(404, 'NOT_FOUND')
  return isDue(share) && collects(sandbox.world, booking) ? share : refuse(409, 'SPLIT_CLOSED')
}

export function waive(sandbox: Sandbox, booking: StoredBooking, memberId: string) {
  openShare(sandbox, booking, ({ id }) => id === memberId).status = 'waived'
  tellBothSides(sandbox, booking)
}

/** Asks everybody once more who hasn't paid. Gives how many, which is none so soon after the last. */
export function remind(sandbox: Sandbox, booking: StoredBooking): number {
  const { world } = sandbox
  const split = splitOf(world, booking)
  const due = split.members.filter(isDue)
  if (due.length === 0 || !collects(world, booking)) refuse(409, 'SPLIT_CLOSED')
  const isTooSoon = world.now() < split.remindedAt + SPLIT_REMINDER_COOLDOWN_MS
  if (isTooSoon || split.reminders >= SPLIT_MAX_REMINDERS) return 0
  split.remindedAt = world.now()
  split.reminders += 1
  for (const share of due) askFor(sandbox, booking, share)
  tellBothSides(sandbox, booking)
  return due.length
}

export function payShare(sandbox: Sandbox, booking: StoredBooking, payer: Person, phone: string) {
  const share = openShare(sandbox, booking, ({ personId }) => personId === payer.id)
  askFor(sandbox, booking, share, phone)
}

export const sharesOwedBy = (world: World, { id }: Person): OwedShare[] =>
  [...splitsOf(world).values()].flatMap(({ bookingId, members }) => {
    const booking = world.bookings.get(bookingId)
    const share = members.find(({ personId }) => personId === id)
    if (!booking || !share || !isDue(share) || !collects(world, booking)) return []
    return [
      {
        ...{ bookingId, memberId: share.id, amount: share.amount },
        organiser: world.people.get(booking.renterId)?.record.full_name ?? '',
        listing: booking.listing?.title ?? '',
        startDatetime: booking.startDatetime,
      },
    ]
  })
