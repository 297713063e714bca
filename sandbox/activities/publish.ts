import {
  type ActivityType,
  ADVENTURE_CUTOFF_HOURS,
  ADVENTURE_KINDS,
  ADVENTURE_MAX_CAPACITY,
  ADVENTURE_MAX_DURATION_MINS,
  ADVENTURE_TYPES,
  type AdventureKind,
  CANCELLATION_POLICIES,
  CLASS_MAX_CAPACITY,
  CLASS_TYPES,
  type DayFromSunday,
  DIFFICULTIES,
  EVENT_CATEGORIES,
  EVENT_MAX_CAPACITY,
  HOUR_MS,
} from '@/rules'

import { choiceIn, countIn, degreesIn, instantIn, textIn, type Body } from '../http'
import { needCheckedId } from '../identity/checks'
import { newId } from '../ids'
import { refuse } from '../refusal'
import { canLead } from '../teams/teams'
import type { Person, World } from '../world'
import { addWeeklyDates, newDate } from './dates'
import { addDate, type StoredActivity } from './records'
import { activitiesOf } from './store'
import { tiersIn } from './tiers'

const TYPES: Record<AdventureKind, readonly ActivityType[]> = {
  adventure: ADVENTURE_TYPES,
  event: EVENT_CATEGORIES,
  class: CLASS_TYPES,
}

const MOST_PEOPLE: Record<AdventureKind, number> = {
  adventure: ADVENTURE_MAX_CAPACITY,
  event: EVENT_MAX_CAPACITY,
  class: CLASS_MAX_CAPACITY,
}

const DAY_MINUTES = 24 * 60
const MOST_CENTS = 100_000_000

const ifThere = <Value>(body: Body, field: string, read: () => Value): Value | null =>
  body[field] == null ? null : read()

const centsIn = (body: Body, field: string) => countIn(body, field, [0, MOST_CENTS])

/** Where people meet; only what is online alone has no place. */
function placeIn(body: Body) {
  const attendance = ifThere(body, 'attendance', () =>
    choiceIn(body, 'attendance', ['in_person', 'online', 'hybrid']),
  )
  const isOnline = attendance === 'online'
  return {
    attendance: attendance ?? 'in_person',
    onlineUrl: ifThere(body, 'online_url', () => textIn(body, 'online_url')),
    meetingPoint:
      isOnline && body.meeting_point === undefined ? 'Online' : textIn(body, 'meeting_point'),
    latitude: isOnline ? null : degreesIn(body, 'latitude', 90),
    longitude: isOnline ? null : degreesIn(body, 'longitude', 180),
  }
}

type Rhythm = Pick<StoredActivity, 'recurrence' | 'weekdays' | 'startTime'>

/** Every week, or once. */
function rhythmIn(body: Body, durationMins: number): Rhythm {
  if (body.weekdays === undefined) return { recurrence: 'none', weekdays: [], startTime: '' }
  if (durationMins > DAY_MINUTES) refuse(400, 'WEEKLY_MAX_ONE_DAY')
  const weekdays = body.weekdays as DayFromSunday[]
  return Array.isArray(weekdays) && weekdays.length > 0
    ? { recurrence: 'weekly', weekdays, startTime: textIn(body, 'start_time') }
    : refuse(400, 'VALIDATION_FAILED', { field: 'weekdays' })
}

function activityIn(world: World, host: Person, body: Body): StoredActivity {
  const kind = ifThere(body, 'kind', () => choiceIn(body, 'kind', ADVENTURE_KINDS)) ?? 'adventure'
  const capacity = countIn(body, 'capacity', [1, MOST_PEOPLE[kind]])
  const minParticipants = ifThere(body, 'min_participants', () =>
    countIn(body, 'min_participants', [1, EVENT_MAX_CAPACITY]),
  )
  if ((minParticipants ?? 0) > capacity) refuse(400, 'MIN_ABOVE_CAPACITY')
  const teamId = ifThere(body, 'team_id', () => textIn(body, 'team_id'))
  if (teamId && !canLead(world, host, teamId)) refuse(403, 'NOT_ALLOWED')
  const durationMins = countIn(body, 'duration_mins', [15, ADVENTURE_MAX_DURATION_MINS])
  const ticketing = body.ticketing !== false
  const tiers = body.tiers === undefined ? [] : tiersIn(body.tiers, capacity)
  const collects = body.contributions_open === true
  const whole = (field: string) => ifThere(body, field, () => countIn(body, field, [0, 10_000]))
  return {
    id: newId(),
    hostId: host.id,
    createdAt: world.now(),
    // A cause without tickets has nothing to show until ZUVO has looked at it.
    status: ticketing ? 'active' : 'pending_review',
    kind,
    type: choiceIn(body, 'type', TYPES[kind]),
    title: textIn(body, 'title'),
    description: textIn(body, 'description'),
    difficulty:
      ifThere(body, 'difficulty', () => choiceIn(body, 'difficulty', DIFFICULTIES)) ?? 'easy',
    ...placeIn(body),
    ...rhythmIn(body, durationMins),
    capacity,
    minParticipants,
    teamId,
    durationMins,
    ticketing,
    tiers,
    endPoint: null,
    minCutoffHours: ADVENTURE_CUTOFF_HOURS,
    priceCents: centsIn(body, 'price_cents'),
    passPriceCents: ifThere(body, 'pass_price_cents', () => centsIn(body, 'pass_price_cents')),
    pack: null,
    cancellationPolicy: choiceIn(body, 'cancellation_policy', CANCELLATION_POLICIES),
    distanceKm: typeof body.distance_km === 'number' ? body.distance_km : null,
    elevationM: whole('elevation_m'),
    minAge: whole('min_age'),
    bring: ifThere(body, 'bring', () => textIn(body, 'bring')),
    includes: ifThere(body, 'includes', () => textIn(body, 'includes')),
    minorsWelcome: false,
    cause: collects
      ? {
          open: true,
          goalCents: ifThere(body, 'goal_cents', () => centsIn(body, 'goal_cents')),
          review: 'pending',
          note: null,
        }
      : null,
    photos: [],
    reviews: [],
  }
}

const takesMoney = ({ priceCents, passPriceCents, tiers, cause }: StoredActivity) =>
  priceCents > 0 ||
  (passPriceCents ?? 0) > 0 ||
  cause !== null ||
  tiers.some((one) => one.priceCents)

/** An activity of somebody's own, with its first dates. Whoever takes money for it has a checked ID. */
export function publish(world: World, host: Person, body: Body): StoredActivity {
  const activity = activityIn(world, host, body)
  if (takesMoney(activity)) needCheckedId(host)
  const activities = activitiesOf(world)
  if (activity.recurrence === 'weekly') {
    activities.activities.set(activity.id, activity)
    addWeeklyDates(activities, activity, world.now())
    return activity
  }
  const startAt = instantIn(body, 'start_at').getTime()
  if (startAt < world.now() + HOUR_MS) refuse(400, 'START_TOO_SOON')
  activities.activities.set(activity.id, activity)
  addDate(activities, newDate(newId(), activity, startAt, world.now()))
  return activity
}
