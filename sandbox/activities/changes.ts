import {
  ADVENTURE_MAX_PHOTOS,
  ADVENTURE_REVIEW_WINDOW_MS,
  HOUR_MS,
  packSettingsProblem,
} from '@/rules'

import { instantIn, textIn, type Body } from '../http'
import { needCheckedId } from '../identity/checks'
import { newId } from '../ids'
import { refuse } from '../refusal'
import type { Sandbox } from '../sandbox'
import { canLead } from '../teams/teams'
import { uploadedPicture } from '../uploads/uploads'
import type { Person, World } from '../world'
import { newDate } from './dates'
import { cancelDate } from './life'
import { endPasses } from './passes'
import { addDate, type StoredActivity, type StoredTicket } from './records'
import { dateWith, datesOf } from './seats'
import { activitiesOf } from './store'
import { offerFreePlaces } from './tickets'

/* What a host changes of an activity that runs, and what people say of it afterwards. */

/** Ends it for good: everybody who was still to come has their money back. */
export function end(sandbox: Sandbox, activity: StoredActivity) {
  activity.status = 'ended'
  const now = sandbox.world.now()
  for (const date of datesOf(sandbox.world, activity.id)) {
    if (date.status === 'scheduled' && date.startAt > now) {
      cancelDate(sandbox, date, 'The host has ended it')
    }
  }
  endPasses(sandbox, activity)
}

function changeStatus(sandbox: Sandbox, activity: StoredActivity, status: unknown) {
  if (status === 'ended') return end(sandbox, activity)
  const isRunning = activity.status === 'active' || activity.status === 'paused'
  if (!isRunning || (status !== 'active' && status !== 'paused')) {
    return refuse(400, 'VALIDATION_FAILED', { field: 'status' })
  }
  activity.status = status
  // While it was paused, nobody who waits was let in.
  for (const date of datesOf(sandbox.world, activity.id)) offerFreePlaces(sandbox, date)
}

/** ZUVO has to look at the cause again. What sells no tickets is hidden until then. */
function sendToReview(activity: StoredActivity) {
  if (!activity.cause) return
  Object.assign(activity.cause, { review: 'pending', note: null })
  if (!activity.ticketing) activity.status = 'pending_review'
}

function changeCause(activity: StoredActivity, host: Person, open: boolean) {
  if (open) needCheckedId(host)
  if (activity.cause) activity.cause.open = open
  else if (open) activity.cause = { open, goalCents: null, review: 'pending', note: null }
}

/** All three settings sell a pack of classes; none of them stops that. */
function changePack(activity: StoredActivity, host: Person, body: Body) {
  const { pack_classes: count, pack_price_cents: priceCents, pack_valid_days: validDays } = body
  const problem = packSettingsProblem({ count, priceCents, validDays })
  if (problem) refuse(400, problem)
  if (count === null) activity.pack = null
  else if (activity.recurrence !== 'weekly') refuse(409, 'PACK_WEEKLY_ONLY')
  else {
    needCheckedId(host)
    activity.pack = {
      classes: Number(count),
      priceCents: Number(priceCents),
      validDays: Number(validDays),
    }
  }
}

function changeTexts(activity: StoredActivity, body: Body) {
  if ('title' in body) activity.title = textIn(body, 'title')
  if ('description' in body) activity.description = textIn(body, 'description')
  if ('goal_cents' in body && activity.cause) {
    activity.cause.goalCents = body.goal_cents === null ? null : Number(body.goal_cents)
  }
  if ('title' in body || 'description' in body || 'goal_cents' in body) sendToReview(activity)
  if ('online_url' in body) {
    activity.onlineUrl = body.online_url === null ? null : textIn(body, 'online_url')
  }
}

export function changeActivity(
  sandbox: Sandbox,
  activity: StoredActivity,
  host: Person,
  body: Body,
) {
  if (activity.status === 'ended') refuse(409, 'ADVENTURE_ENDED')
  if ('status' in body) changeStatus(sandbox, activity, body.status)
  if ('minors_welcome' in body) {
    if (activity.kind === 'event') refuse(400, 'MINORS_NOT_FOR_EVENTS')
    activity.minorsWelcome = body.minors_welcome === true
  }
  if ('contributions_open' in body) changeCause(activity, host, body.contributions_open === true)
  if ('team_id' in body) {
    const teamId = body.team_id === null ? null : textIn(body, 'team_id')
    if (teamId && !canLead(sandbox.world, host, teamId)) refuse(403, 'NOT_ALLOWED')
    activity.teamId = teamId
  }
  if ('pack_classes' in body) changePack(activity, host, body)
  changeTexts(activity, body)
}

/** Another date. Asked for twice, as after a lost answer, it is still one. */
export function addDateTo(world: World, activity: StoredActivity, body: Body) {
  if (activity.status === 'ended') refuse(409, 'ADVENTURE_ENDED')
  const startAt = instantIn(body, 'start_at').getTime()
  if (startAt < world.now() + HOUR_MS) refuse(400, 'START_TOO_SOON')
  const isThere = datesOf(world, activity.id).some(
    (date) => date.startAt === startAt && date.status === 'scheduled',
  )
  if (!isThere) addDate(activitiesOf(world), newDate(newId(), activity, startAt, world.now()))
}

export function addPhoto(world: World, activity: StoredActivity, host: Person, body: Body) {
  const path = uploadedPicture(
    world,
    `adventures/${activity.id}/photos/${host.id}`,
    textIn(body, 'public_id'),
  )
  // Asked once more after a lost answer, it is still the same photo.
  if (activity.photos.some(({ versions }) => versions.hero === path)) return
  if (activity.photos.length >= ADVENTURE_MAX_PHOTOS) refuse(409, 'PHOTO_LIMIT_REACHED')
  activity.photos.push({
    id: newId(),
    isCover: activity.photos.length === 0,
    versions: { hero: path, card: path, thumb: path },
  })
}

export function makeCover(activity: StoredActivity, photoId: string) {
  if (!activity.photos.some(({ id }) => id === photoId)) refuse(404, 'NOT_FOUND')
  activity.photos = activity.photos.map((photo) => ({ ...photo, isCover: photo.id === photoId }))
}

/** Without its cover, an activity shows its first photo. */
export function deletePhoto(activity: StoredActivity, photoId: string) {
  const left = activity.photos.filter(({ id }) => id !== photoId)
  const hasCover = left.some(({ isCover }) => isCover)
  activity.photos = left.map((photo, index) => (hasCover ? photo : { ...photo, isCover: !index }))
}

export const reviewWith = (world: World, reviewId: string) => {
  for (const activity of activitiesOf(world).activities.values()) {
    const review = activity.reviews.find(({ id }) => id === reviewId)
    if (review) return { activity, review }
  }
  return refuse(404, 'NOT_FOUND')
}

export const reviewOf = (activity: StoredActivity, ticket: StoredTicket) =>
  activity.reviews.find(({ ticketId }) => ticketId === ticket.id)

/** Whoever went can say how it was, once and for some days. */
export function canReview(world: World, activity: StoredActivity, ticket: StoredTicket) {
  const date = dateWith(world, ticket.dateId)
  return (
    ticket.status === 'confirmed' &&
    date.status === 'scheduled' &&
    date.endAt <= world.now() &&
    world.now() < date.endAt + ADVENTURE_REVIEW_WINDOW_MS &&
    !reviewOf(activity, ticket)
  )
}
