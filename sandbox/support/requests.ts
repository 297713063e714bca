import type { SupportTicket, SupportTicketItem } from '@/core/api/records/support'
import {
  DAY_MS,
  eatDateOf,
  MINUTE_MS,
  SUPPORT_MESSAGE_MAX,
  SUPPORT_SUBJECT_MAX,
  SUPPORT_TOPIC_LABEL,
  supportRef,
  supportReplyDueAt,
  type SupportStatus,
  type SupportTopic,
} from '@/rules'

import { bookingWith } from '../bookings/read'
import { seededBookingId } from '../bookings/seed'
import { iso, type Body } from '../http'
import { idOf, newId } from '../ids'
import { kept } from '../kept'
import { personId } from '../people/seed'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'

type Line = { id: string; by: 'person' | 'staff' | 'system'; body: string; at: number }

/** What somebody has asked ZUVO. */
export type Request = {
  id: string
  ref: string
  personId: string
  topic: SupportTopic
  bookingId?: string
  status: SupportStatus
  /** The latest last. */
  lines: Line[]
}

/** The oldest first. */
export const requestsOf = kept((world): Request[] => {
  const at = world.now() - 9 * DAY_MS
  const said = (by: Line['by'], minutes: number, body: string): Line => ({
    id: idOf(`support:${minutes}`),
    by,
    body,
    at: at + minutes * MINUTE_MS,
  })
  return [
    {
      id: idOf('support:refund'),
      ref: refAt(at, 1),
      personId: personId('renter'),
      topic: 'refunds',
      bookingId: seededBookingId('refunded'),
      status: 'resolved',
      lines: [
        said('person', 0, 'Where does my refund go: to M-Pesa or to my wallet?'),
        said('staff', 35, 'To your ZUVO wallet. You can book with it, or send it to M-Pesa.'),
        said('system', 50, SOLVED),
      ],
    },
  ]
})

const SOLVED = 'Marked as solved'

const refAt = (at: number, number: number) => supportRef(Number(eatDateOf(at).slice(0, 4)), number)

/** Also for what others are told of it: the first line, as long as a title may be. */
const subjectOf = ({ lines }: Request) => {
  const [first = ''] = lines[0]?.body.split('\n') ?? []
  const letters = [...first]
  return letters.length > SUPPORT_SUBJECT_MAX
    ? `${letters.slice(0, SUPPORT_SUBJECT_MAX - 1).join('')}…`
    : first
}

export function messageIn({ message }: Body): string {
  const text = typeof message === 'string' ? message.trim() : ''
  if (text.length < 2) refuse(400, 'MESSAGE_REQUIRED')
  if (text.length > SUPPORT_MESSAGE_MAX) refuse(400, 'VALIDATION_FAILED', { field: 'message' })
  return text
}

type Question = Pick<Request, 'topic' | 'bookingId'> & { message: string }

export function ask(world: World, person: Person, { message, ...about }: Question): Request {
  const requests = requestsOf(world)
  const request: Request = {
    id: newId(),
    ref: refAt(world.now(), requests.length + 1),
    personId: person.id,
    ...about,
    status: 'open',
    lines: [],
  }
  requests.push(request)
  say(world, request, 'person', message)
  return request
}

const STATUS_AFTER = { person: 'open', staff: 'pending', system: 'resolved' } as const

/** What is said last tells whom it waits for. */
function say(world: World, request: Request, by: Line['by'], body: string) {
  request.lines.push({ id: newId(), by, body, at: world.now() })
  request.status = STATUS_AFTER[by]
}

export const reply = (world: World, request: Request, message: string) =>
  say(world, request, 'person', message)

export const answer = (world: World, request: Request, message: string) =>
  say(world, request, 'staff', message)

export function resolve(world: World, request: Request) {
  if (request.status !== 'resolved') say(world, request, 'system', SOLVED)
}

/** What somebody wrote goes with their account. The requests stay, so that no number comes twice. */
export function forgetAsker({ world }: Pick<Sandbox, 'world'>, person: Person) {
  for (const request of requestsOf(world)) {
    if (request.personId === person.id) Object.assign(request, { status: 'resolved', lines: [] })
  }
}

const roleOf = ({ by }: Line) => (by === 'person' ? 'user' : by)

/** Since when ZUVO owes an answer. */
const waitsSince = ({ lines }: Request) =>
  lines[lines.findLastIndex(({ by }) => by !== 'person') + 1]?.at ?? 0

export function forApp(world: World, request: Request): SupportTicket {
  const { id, ref, topic, status, lines, bookingId } = request
  const booking = bookingId ? bookingWith(world, bookingId) : undefined
  return {
    id,
    ref,
    status,
    subject: subjectOf(request),
    topicLabel: SUPPORT_TOPIC_LABEL[topic],
    replyDueAt: status === 'open' ? supportReplyDueAt(waitsSince(request)).toISOString() : null,
    booking: booking && {
      id: booking.id,
      ref: booking.bookingRef,
      title: booking.listing?.title ?? 'Booking',
    },
    messages: lines.map((line) => ({
      id: line.id,
      role: roleOf(line),
      mine: line.by === 'person',
      body: line.body,
      at: iso(line.at),
    })),
  }
}

export function listItem(request: Request): SupportTicketItem {
  const { id, ref, status, lines } = request
  const last = lines.at(-1)
  return {
    id,
    ref,
    status,
    subject: subjectOf(request),
    last: last && { role: roleOf(last), body: last.body },
    updatedAt: iso(last?.at ?? 0),
  }
}
