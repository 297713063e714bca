import type { AdventureAttendance } from '@/core/api/records/activity'
import { readAmount } from '@/core/format/money'
import type { Pin } from '@/core/map/LocateButton'
import {
  addDays,
  EVENT_MAX_CAPACITY,
  withCommas,
  type CancellationPolicy,
  type DateText,
  type EventCategory,
} from '@/rules'

import { textProblem } from '../texts'
import { STARTER_TIERS, tiersBody, tiersProblem, type TierEntry } from '../tiers/entries'
import { readCount, startOf, startProblem } from './reading'

/** What is typed and chosen. It all stays when a question goes away; only what is asked counts. */
export type EventDraft = {
  type: EventCategory
  title: string
  description: string
  date: DateText
  time: string
  minutes: number
  attendance: AdventureAttendance
  pin: Pin | null
  /** Of an online event, its platform. */
  place: string
  link: string
  /** False for a fundraiser, which only takes contributions. */
  ticketing: boolean
  capacity: string
  tiers: TierEntry[]
  /** Takes contributions beside the tickets. */
  collecting: boolean
  goal: string
  policy: CancellationPolicy
}

/** What the form begins with, on this day. */
export const newEvent = (today: DateText): EventDraft => ({
  type: 'concert',
  title: '',
  description: '',
  date: addDays(today, 14),
  time: '18:00',
  minutes: 300,
  attendance: 'in_person',
  pin: null,
  place: '',
  link: '',
  ticketing: true,
  capacity: '200',
  tiers: STARTER_TIERS,
  collecting: false,
  goal: '',
  policy: 'standard',
})

export const takesContributions = ({ ticketing, collecting }: EventDraft) =>
  collecting || !ticketing

export const sellsTickets = ({ ticketing, tiers }: EventDraft) =>
  ticketing && tiers.some(({ price }) => Boolean(readAmount(price)))

export const ticketProblem = (draft: EventDraft, now: number) =>
  draft.ticketing
    ? tiersProblem(draft.tiers, readCount(draft.capacity), startOf(draft), now)
    : undefined

/** What still keeps it from being published, in words; undefined when nothing does. */
export function problemOfEvent(draft: EventDraft, now: number): string | undefined {
  const { title, description, attendance, pin, place, link, goal } = draft
  const people = readCount(draft.capacity)
  const texts = textProblem({
    title,
    story: description,
    ...(takesContributions(draft) && { goal }),
    ...(attendance !== 'in_person' && { link }),
  })
  const first = texts ?? startProblem(draft, now)
  if (first) return first
  if (attendance !== 'online') {
    if (!pin) return 'Drop the pin on the map.'
    if (place.trim().length < 3) return 'Name the venue.'
  }
  if (draft.ticketing && (people < 1 || people > EVENT_MAX_CAPACITY)) {
    return `Enter how many people can come: 1 to ${withCommas(EVENT_MAX_CAPACITY)}.`
  }
  return ticketProblem(draft, now)
}

function placeOf({ attendance, pin, place, link }: EventDraft) {
  const name = place.trim()
  const url = link.trim()
  return {
    attendance,
    ...(name && { meeting_point: name }),
    ...(attendance !== 'online' && { latitude: pin?.lat, longitude: pin?.lng }),
    ...(attendance !== 'in_person' && url && { online_url: url }),
  }
}

/** What is sent, once nothing is missing. */
export function bodyOfEvent(draft: EventDraft) {
  const { ticketing } = draft
  const start = startOf(draft)
  const collects = takesContributions(draft)
  const goal = readAmount(draft.goal)
  return {
    kind: 'event',
    type: draft.type,
    title: draft.title.trim(),
    description: draft.description.trim(),
    ...placeOf(draft),
    ticketing,
    // Each type of ticket has a price of its own.
    price_cents: 0,
    capacity: ticketing ? readCount(draft.capacity) : EVENT_MAX_CAPACITY,
    duration_mins: draft.minutes,
    cancellation_policy: draft.policy,
    start_at: start.toISOString(),
    tiers: ticketing ? tiersBody(draft.tiers, start) : [],
    ...(collects && { contributions_open: true }),
    ...(collects && goal && { goal_cents: goal }),
  }
}
