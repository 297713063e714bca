import type { ChatKind, ChatMember } from '@/core/api/records/chat'
import { canManageSquad } from '@/rules'

import { activityWith, goesWith, ticketsOn } from '../activities/seats'
import { activitiesOf } from '../activities/store'
import { bookingWith } from '../bookings/read'
import { enquiriesOf, isOwnerSide } from '../enquiries/records'
import { may } from '../listings/rights'
import { playsIn, teamWith } from '../teams/teams'
import { titled } from '../titled'
import type { Person, World } from '../world'
import { bothIn, type Thread } from './records'

/** What a conversation is about. */
type Subject = {
  title: (viewer: Person) => string
  /** Whether somebody belongs there, as things stand now. */
  has: (person: Person) => boolean
  /** The ids of the two whom it is between. Whoever else is there works for one of them. */
  sides?: readonly string[]
  /** What somebody is in a group, beside their name. */
  partOf?: (person: Person) => Partial<Pick<ChatMember, 'role' | 'jerseyNumber'>>
  /** The other side is under 18, and has no conversations. */
  isWithTeen?: boolean
}

const SUBJECTS: Record<ChatKind, (world: World, id: string) => Subject | undefined> = {
  booking: (world, id) => {
    const booking = bookingWith(world, id)
    return (
      booking && {
        title: () => titled(booking.listing?.title, booking.startDatetime),
        has: (person) => may(world, person, 'act', booking),
        sides: [booking.renterId, booking.ownerId],
        isWithTeen: booking.renterUnder18,
      }
    )
  },
  venue_enquiry: (world, id) => {
    const enquiry = enquiriesOf(world).get(id)
    return (
      enquiry && {
        title: () => titled(world.listings.get(enquiry.listingId)?.title, enquiry.startDatetime),
        has: (person) => enquiry.renterId === person.id || isOwnerSide(world, person, enquiry),
        sides: [enquiry.renterId, enquiry.ownerId],
      }
    )
  },
  adventure_session: (world, id) => {
    const date = activitiesOf(world).dates.get(id)
    if (!date) return undefined
    const { title, hostId } = activityWith(world, date.activityId)
    const goes = ({ id: personId }: Person) =>
      ticketsOn(world, date).some(
        (ticket) => ticket.personId === personId && goesWith(ticket, date),
      )
    return {
      title: () => titled(title, date.startAt),
      has: (person) => person.id === hostId || goes(person),
      partOf: (person) => (person.id === hostId ? { role: 'Host' } : {}),
    }
  },
  team_general: (world, id) => {
    const team = teamWith(world, id)
    return (
      team && {
        title: () => team.name,
        has: (person) => playsIn(world, person, id),
        partOf: (person) => {
          const member = team.members.find(({ personId }) => personId === person.id)
          return {
            role: canManageSquad(member?.role) ? member?.role : undefined,
            jerseyNumber: member?.jerseyNumber,
          }
        },
      }
    )
  },
  direct: (world, pair) => {
    const both = bothIn(pair)
    return {
      title: (viewer) =>
        world.people.get(both.find((id) => id !== viewer.id) ?? '')?.record.full_name ?? 'ZUVO',
      has: (person) => both.includes(person.id),
    }
  },
}

export const subjectOf = (world: World, { kind, about }: Pick<Thread, 'kind' | 'about'>) =>
  SUBJECTS[kind](world, about)

/** Who is in a conversation follows from what it is about, and changes with that. No teen ever is. */
export const isIn = (world: World, person: Person, thread: Pick<Thread, 'kind' | 'about'>) =>
  !person.record.teen && subjectOf(world, thread)?.has(person) === true

/** Everybody in it, its two sides first: the first who isn’t the reader is whom they write to. */
export function peopleIn(world: World, thread: Thread) {
  const subject = subjectOf(world, thread)
  const [one, other] = subject?.sides ?? []
  const rank = ({ id }: Person) => (id === one ? 0 : id === other ? 1 : 2)
  return [...world.people.values()]
    .filter((person) => !person.record.teen && subject?.has(person))
    .sort((a, b) => rank(a) - rank(b))
}
