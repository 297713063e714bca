import { readAmount } from '@/core/format/money'
import type { Pin } from '@/core/map/LocateButton'
import {
  addDays,
  ADVENTURE_MAX_CAPACITY,
  CLASS_MAX_CAPACITY,
  type ActivityType,
  type CancellationPolicy,
  type DateText,
  type DayFromSunday,
  type Difficulty,
} from '@/rules'

import { textProblem } from '../texts'
import { readCount, readNumber, startOf, startProblem } from './reading'

/** Both have a form of the same kind. Events have one of their own. */
export type Kind = 'adventure' | 'class'

/** What is typed and chosen. It all stays when a question goes away; only what is asked counts. */
export type AdventureDraft = {
  type: ActivityType
  title: string
  description: string
  /** Of a class, its level. */
  difficulty: Difficulty
  weekly: boolean
  /** Of a single one. */
  date: DateText
  /** In the order in which they were picked. */
  weekdays: readonly DayFromSunday[]
  time: string
  minutes: number
  pin: Pin | null
  place: string
  price: string
  pass: string
  capacity: string
  minimum: string
  distance: string
  elevation: string
  bring: string
  includes: string
  minAge: string
  policy: CancellationPolicy
  teamId: string | null
}

const HIKE: Omit<AdventureDraft, 'date'> = {
  type: 'hike',
  title: '',
  description: '',
  difficulty: 'moderate',
  weekly: false,
  weekdays: [6],
  time: '06:30',
  minutes: 180,
  pin: null,
  place: '',
  price: '',
  pass: '',
  capacity: '20',
  minimum: '',
  distance: '',
  elevation: '',
  bring: '',
  includes: '',
  minAge: '',
  policy: 'standard',
  teamId: null,
}

const NOTHING_TYPED: Record<Kind, typeof HIKE> = {
  adventure: HIKE,
  class: { ...HIKE, type: 'fitness', weekly: true, time: '18:00', minutes: 60, capacity: '12' },
}

/** What the form of each kind begins with, on this day. */
export const newDraft = (kind: Kind, today: DateText): AdventureDraft => ({
  ...NOTHING_TYPED[kind],
  date: addDays(today, 7),
})

const MOST_PEOPLE: Record<Kind, number> = {
  adventure: ADVENTURE_MAX_CAPACITY,
  class: CLASS_MAX_CAPACITY,
}

const DAY_MINUTES = 24 * 60
const ONE_OFF_LENGTHS = [60, 90, 120, 180, 300, 480, DAY_MINUTES, 2 * DAY_MINUTES, 3 * DAY_MINUTES]
const CLASS_LENGTHS = [30, 45, 60, 75, 90, 120, 180]

/** In minutes. What comes back every week is over within a day. */
export function lengthsOf(kind: Kind, weekly: boolean): readonly number[] {
  if (kind === 'class') return CLASS_LENGTHS
  return weekly ? ONE_OFF_LENGTHS.filter((minutes) => minutes <= DAY_MINUTES) : ONE_OFF_LENGTHS
}

/** Turns it into a weekly or a single one. */
export const repeat = (weekly: boolean, { minutes }: AdventureDraft): Partial<AdventureDraft> => ({
  weekly,
  minutes: weekly ? Math.min(minutes, DAY_MINUTES) : minutes,
})

export const isAboveMaximum = ({ capacity, minimum }: AdventureDraft) =>
  readCount(minimum) > readCount(capacity)

/** Why a single date can't be the chosen one any more. */
export const dateProblem = (draft: AdventureDraft, now: number) =>
  draft.weekly ? undefined : startProblem(draft, now)

/** What still keeps it from being published, in words; undefined when nothing does. */
export function problemOf(kind: Kind, draft: AdventureDraft, now: number): string | undefined {
  const { title, description, weekly, weekdays, pin, place, price, pass } = draft
  const people = readCount(draft.capacity)
  const most = MOST_PEOPLE[kind]
  const first = textProblem({ title, story: description }) ?? dateProblem(draft, now)
  if (first) return first
  if (weekly && weekdays.length === 0) return 'Pick at least one day of the week.'
  if (!pin) return 'Drop the pin on the map.'
  if (place.trim().length < 3) return 'Name the place where people meet.'
  if (readAmount(price) === undefined) return 'Enter the price in whole shillings.'
  if (weekly && readAmount(pass) === undefined) return 'Enter the pass in whole shillings.'
  if (people < 1 || people > most) return `Enter how many people can come: 1 to ${most}.`
  if (isAboveMaximum(draft)) return 'The minimum can’t be more than max people.'
  return undefined
}

const whenOf = (draft: AdventureDraft) => {
  const { weekly, weekdays, time, pass } = draft
  if (!weekly) return { start_at: startOf(draft).toISOString() }
  const passCents = readAmount(pass)
  return { weekdays, start_time: time, ...(passCents && { pass_price_cents: passCents }) }
}

/** What is sent, once nothing is missing. */
export function bodyOf(kind: Kind, draft: AdventureDraft) {
  const minimum = readCount(draft.minimum)
  const distance = readNumber(draft.distance)
  const elevation = readCount(draft.elevation)
  const minAge = readCount(draft.minAge)
  const bring = draft.bring.trim()
  const includes = draft.includes.trim()
  return {
    ...(kind === 'class' && { kind }),
    type: draft.type,
    title: draft.title.trim(),
    description: draft.description.trim(),
    difficulty: draft.difficulty,
    meeting_point: draft.place.trim(),
    latitude: draft.pin?.lat,
    longitude: draft.pin?.lng,
    price_cents: readAmount(draft.price) ?? 0,
    capacity: readCount(draft.capacity),
    duration_mins: draft.minutes,
    cancellation_policy: draft.policy,
    ...whenOf(draft),
    ...(minimum > 0 && { min_participants: minimum }),
    ...(draft.teamId && { team_id: draft.teamId }),
    ...(kind === 'adventure' && distance > 0 && { distance_km: distance }),
    ...(kind === 'adventure' && elevation > 0 && { elevation_m: elevation }),
    ...(bring && { bring }),
    ...(includes && { includes }),
    ...(minAge > 0 && { min_age: minAge }),
  }
}
