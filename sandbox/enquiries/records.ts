import type {
  EnquiryQuote,
  EnquiryRequest,
  EnquiryStatus,
  EventEntry,
} from '@/core/api/records/enquiry'

import { kept } from '../kept'
import { may } from '../listings/rights'
import { refuse } from '../refusal'
import type { Person, World } from '../world'
import { seedEnquiries } from './seed'

/** An enquiry as the server keeps it. */
export type StoredEnquiry = EnquiryRequest & {
  id: string
  status: EnquiryStatus
  listingId: string
  ownerId: string
  renterId: string
  createdAt: number
  /** Every version, oldest first. */
  quotes: (EnquiryQuote & { sentAt: number })[]
  changesRequested?: { message: string }
  events: EventEntry[]
  closed?: { at: number; reason: string }
  /** Made by accepting. */
  bookingId?: string
  /** The renter was told that the quote is about to run out. */
  isReminded: boolean
}

export const enquiriesOf = kept((world) => new Map(seedEnquiries(world)))

export const isOpen = ({ status }: StoredEnquiry) => status === 'pending' || status === 'quoted'

/** Answers for the place. */
export const isOwnerSide = (
  world: World,
  person: Person,
  { listingId, ownerId }: StoredEnquiry,
): boolean => may(world, person, 'run', { listingId, ownerId })

/** The enquiry, for one of its sides. Others don't learn that it exists. */
export function enquiryFor(
  world: World,
  person: Person,
  id: string,
  side?: 'renter' | 'owner',
): StoredEnquiry {
  const enquiry = enquiriesOf(world).get(id) ?? refuse(404, 'ENQUIRY_NOT_FOUND')
  const isRenter = enquiry.renterId === person.id
  const isOwner = isOwnerSide(world, person, enquiry)
  if (!isRenter && !isOwner) refuse(404, 'ENQUIRY_NOT_FOUND')
  if ((side === 'renter' && !isRenter) || (side === 'owner' && !isOwner)) refuse(403, 'FORBIDDEN')
  return enquiry
}

export const currentQuote = ({ quotes }: StoredEnquiry) => quotes[quotes.length - 1]

/** The time that the current quote is for: its own, or the one that was asked for. */
export function quotedTime(enquiry: StoredEnquiry) {
  const { startDatetime = enquiry.startDatetime, endDatetime = enquiry.endDatetime } =
    currentQuote(enquiry) ?? {}
  return { start: new Date(startDatetime), end: new Date(endDatetime) }
}
