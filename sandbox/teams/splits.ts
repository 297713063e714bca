import type { BookingSplit } from '@/core/api/records/split'
import {
  SPLIT_MAX_MEMBERS,
  SPLIT_MAX_REMINDERS,
  SPLIT_REMINDER_COOLDOWN_MS,
  splitShares,
  teamsPartCents,
} from '@/rules'

import { tellBothSides } from '../bookings/news'
import type { StoredBooking } from '../bookings/records'
import { opponentsPartOf } from '../challenges/pitch'
import { kept } from '../kept'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import { askForShare, collects, isDue, sendShare, sharesOf, type Share } from './shares'
import { nameOf, teamWith } from './teams'

/** What the organiser keeps to pay, once the squad was asked; by the ids of their bookings. */
const organisersOf = kept(() => new Map<string, number>())

/** When all who owe something for a booking were last reminded, and how often. */
const remindersOf = kept(() => new Map<string, { at: number; count: number }>())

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

/** Equal parts of what is the team's to pay, the organiser's first. */
const partsOf = (world: World, booking: StoredBooking, mates: number) =>
  splitShares(teamsPartCents(booking) - opponentsPartOf(world, booking), mates + 1)

/** Asks teammates for equal parts of what the organiser has paid. */
export function createSplit(sandbox: Sandbox, booking: StoredBooking, memberIds: unknown) {
  const { world } = sandbox
  const organiser = world.people.get(booking.renterId) ?? refuse(404, 'NOT_FOUND')
  if (organisersOf(world).has(booking.id)) refuse(409, 'SPLIT_EXISTS')
  // What is left to share after a refund isn't what the app has shown.
  if (!collects(world, booking) || booking.status === 'refunded') {
    refuse(409, 'SPLIT_WINDOW_CLOSED')
  }
  const asked = teammatesIn(world, organiser, booking.teamId, memberIds)
  const [organiserShare = 0, ...shares] = partsOf(world, booking, asked.length)
  if (!shares[0]) refuse(400, 'SPLIT_TOO_SMALL')
  organisersOf(world).set(booking.id, organiserShare)
  remindersOf(world).set(booking.id, { at: world.now(), count: 0 })
  asked.forEach((member, index) => {
    const { id, personId, phone } = member
    const name = nameOf(world, member)
    const share = { id, name, personId, phone, amount: shares[index] ?? 0 }
    askForShare(sandbox, booking, { ...share, of: 'squad', payeeId: booking.renterId })
  })
  tellBothSides(sandbox, booking)
}

/**
 * The same once the booking is paid. Nothing may get in the way of that: neither somebody who has left
 * the team since, nor another team that pays for all of it.
 */
export function splitAsChosen(sandbox: Sandbox, booking: StoredBooking, memberIds: string[]) {
  const { members = [] } = teamWith(sandbox.world, booking.teamId ?? '') ?? {}
  const stillThere = memberIds.filter((id) =>
    members.some((member) => member.id === id && member.status === 'active'),
  )
  if (partsOf(sandbox.world, booking, stillThere.length)[1])
    createSplit(sandbox, booking, stillThere)
}

const sumOf = (shares: readonly Share[]) => shares.reduce((sum, { amount }) => sum + amount, 0)

/** Who pays what of a booking: the squad, the other team, and players from outside. */
export function viewSplit(world: World, booking: StoredBooking, viewer: Person): BookingSplit {
  const members = sharesOf(world, booking)
  if (members.length === 0) refuse(404, 'SPLIT_NOT_FOUND')
  const organiserShare = organisersOf(world).get(booking.id)
  const due = members.filter(isDue)
  const isOpen = due.length > 0 && collects(world, booking)
  const askedCents = members.reduce((sum, { amount, lessCents = 0 }) => sum + amount + lessCents, 0)
  return {
    status: isOpen ? 'collecting' : due.length > 0 ? 'closed' : 'complete',
    isOrganiser: booking.renterId === viewer.id,
    squadAsked: organiserShare !== undefined,
    organiserShare: organiserShare ?? Math.max(0, teamsPartCents(booking) - askedCents),
    collected: sumOf(members.filter(({ status }) => status === 'paid')),
    outstanding: sumOf(due),
    members: members.map(({ id, name, status, amount }) => ({ id, name, status, amount })),
  }
}

export function waive(sandbox: Sandbox, booking: StoredBooking, memberId: string) {
  const { world } = sandbox
  const share =
    sharesOf(world, booking).find(({ id }) => id === memberId) ?? refuse(404, 'NOT_FOUND')
  if (!isDue(share) || !collects(world, booking)) refuse(409, 'SPLIT_CLOSED')
  share.status = 'waived'
  tellBothSides(sandbox, booking)
}

/** Asks everybody once more who hasn't paid. Gives how many, which is none so soon after the last. */
export function remind(sandbox: Sandbox, booking: StoredBooking): number {
  const { world } = sandbox
  const due = sharesOf(world, booking).filter(isDue)
  if (due.length === 0 || !collects(world, booking)) refuse(409, 'SPLIT_CLOSED')
  const last = remindersOf(world).get(booking.id) ?? { at: 0, count: 0 }
  const isTooSoon = world.now() < last.at + SPLIT_REMINDER_COOLDOWN_MS
  if (isTooSoon || last.count >= SPLIT_MAX_REMINDERS) return 0
  remindersOf(world).set(booking.id, { at: world.now(), count: last.count + 1 })
  for (const share of due) sendShare(sandbox, booking, share)
  tellBothSides(sandbox, booking)
  return due.length
}
