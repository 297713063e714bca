import type { OwnerStanding, ScoreChange, ScoreSummary } from '@/core/api/records/score'
import {
  applyScoreChange,
  BAND_LABEL,
  bandForScore,
  DAY_MS,
  FIFTIETH_BOOKING,
  NEW_RENTER_START_SCORE,
  OWNER_SCORE_EVENTS,
  type OwnerScoreEvent,
  ownerScoreVisibility,
  RENTER_DIMENSIONS,
  type RenterDimension,
  returnPunctualityEvent,
  SCORE_EVENTS,
  type ScoreEvent,
} from '@/rules'

import { iso } from '../http'
import { newId } from '../ids'
import { kept } from '../kept'
import type { Person, World } from '../world'
import { completionsOfHost } from './hosts'

type Change = {
  id: string
  at: number
  role: 'renter' | 'owner'
  event: ScoreEvent | OwnerScoreEvent | 'earlier'
  points: number
  scoreAfter: number
}

type Standing = { changes: Change[]; ownerScore: number; completions: number }

const REASONS: Record<Change['event'], string> = {
  earlier: 'Earlier points',
  cleanReturn: 'Everything left as it was',
  onTimeReturn: 'Finished on time',
  lateReturn15to59: 'Finished late',
  lateReturn60plus: 'Finished more than an hour late',
  cancellationUnder24h: 'Cancelled late',
  noShow: 'Didn’t come',
  lostDisputeRenter: 'Lost a dispute',
  kycVerified: 'ID verified',
  drivingLicenceVerified: 'Driving licence verified',
  emergencyContactAdded: 'Emergency contact added',
  fiftiethBooking: `${FIFTIETH_BOOKING} bookings completed`,
  mvpVotedByOpponents: 'Best player, say the opponents',
  ownerReviewPositive: 'Good review from a host',
  ownerReviewNegative: 'Bad review from a host',
  lostDisputeOwner: 'Lost a dispute',
  ownerCancellation: 'Cancelled on a renter',
  cleanOwnerCompletion: 'Hosted without a complaint',
  listingAccurate: 'A place as described',
  listingInaccurate: 'A place not as described',
}

/** What counts once, however often it happens. */
const ONCE: readonly Change['event'][] = [
  'kycVerified',
  'drivingLicenceVerified',
  'emergencyContactAdded',
]

const standings = kept(() => new Map<string, Standing>())

/** As somebody stood when the sandbox began, with a past that leads there. */
function firstStanding(world: World, { id, record }: Person): Standing {
  const score = record.zuvo_score ?? NEW_RENTER_START_SCORE
  const visits = [...world.bookings.values()]
    .filter(({ renterId, fundsReleasedAt }) => renterId === id && fundsReleasedAt)
    .flatMap(({ inside: { endedAt: at }, timer }) => {
      if (!timer?.actualStart || !at) return []
      const event: ScoreEvent = returnPunctualityEvent(timer.overtimeMinutes ?? 0)
      return { at, event, points: SCORE_EVENTS[event].points }
    })
    .sort((a, b) => a.at - b.at)
  const before = visits.reduce((left, { points }) => left - points, score)
  const firstAt = visits[0] ? visits[0].at - DAY_MS : Date.parse(record.member_since ?? '')
  const earlier: Change = {
    id: newId(),
    at: firstAt || world.now(),
    role: 'renter',
    event: 'earlier',
    points: before - NEW_RENTER_START_SCORE,
    scoreAfter: before,
  }
  const changes = earlier.points === 0 ? [] : [earlier]
  let scoreAfter = before
  for (const visit of visits) {
    scoreAfter += visit.points
    changes.push({ ...visit, id: newId(), role: 'renter', scoreAfter })
  }
  return {
    changes,
    ownerScore: score,
    completions: completionsOfHost(id),
  }
}

function standingOf(world: World, person: Person): Standing {
  const known = standings(world).get(person.id) ?? firstStanding(world, person)
  standings(world).set(person.id, known)
  return known
}

/** Something has happened that moves a renter’s score. */
export function moveScore(world: World, personId: string, event: ScoreEvent, at = world.now()) {
  const person = world.people.get(personId)
  if (!person) return
  const { changes } = standingOf(world, person)
  if (ONCE.includes(event) && changes.some((change) => change.event === event)) return
  const before = person.record.zuvo_score ?? NEW_RENTER_START_SCORE
  const scoreAfter = applyScoreChange(before, SCORE_EVENTS[event].points)
  person.record.zuvo_score = scoreAfter
  person.record.score_band = bandForScore(scoreAfter)
  // At the end of the scale, less is added than an event is worth.
  const points = scoreAfter - before
  changes.push({ id: newId(), at, role: 'renter', event, points, scoreAfter })
}

/** The same for what somebody does as a host. */
export function moveOwnerScore(world: World, ownerId: string, event: OwnerScoreEvent) {
  const owner = world.people.get(ownerId)
  if (!owner) return
  const standing = standingOf(world, owner)
  const before = standing.ownerScore
  standing.ownerScore = applyScoreChange(before, OWNER_SCORE_EVENTS[event].points)
  if (event === 'cleanOwnerCompletion') standing.completions += 1
  const [points, scoreAfter] = [standing.ownerScore - before, standing.ownerScore]
  standing.changes.push({
    id: newId(),
    at: world.now(),
    role: 'owner',
    event,
    points,
    scoreAfter,
  })
}

function ownerStanding(world: World, owner: Person): OwnerStanding {
  const { ownerScore, completions } = standingOf(world, owner)
  return { score: ownerScore, completions, publicVisibility: ownerScoreVisibility(completions) }
}

/** What everybody may read of whoever a place belongs to. */
export function ownerShown(world: World, ownerId: string) {
  const owner = world.people.get(ownerId)
  if (!owner) return null
  const { score, completions, publicVisibility } = ownerStanding(world, owner)
  return {
    fullName: owner.record.full_name ?? '',
    ownerBand: publicVisibility === 'hidden' ? null : bandForScore(score),
    ownerScore: publicVisibility === 'number' ? score : null,
    completions,
  }
}

/** How many changes somebody is shown. */
const SHOWN = 50

export function scoreOf(world: World, person: Person): ScoreSummary {
  const { changes } = standingOf(world, person)
  const score = person.record.zuvo_score ?? NEW_RENTER_START_SCORE
  const band = bandForScore(score)
  const latest = changes
    .toReversed()
    .toSorted((a, b) => b.at - a.at)
    .slice(0, SHOWN)
  return {
    renter: { score, band, bandLabel: BAND_LABEL[band], dimensions: dimensionsOf(changes) },
    owner: person.record.is_owner ? ownerStanding(world, person) : null,
    history: latest.map(({ event, at, ...change }): ScoreChange => ({
      ...change,
      reason: REASONS[event],
      at: iso(at),
    })),
  }
}

/** Earlier points belong to all dimensions, by their weights. Together they are all that was moved. */
function dimensionsOf(changes: readonly Change[]) {
  const renters = changes.filter(({ role }) => role === 'renter')
  const earlier = renters.find(({ event }) => event === 'earlier')?.points ?? 0
  const sumOf = (key: RenterDimension) =>
    renters
      .filter(({ event }) => event in SCORE_EVENTS)
      .filter(({ event }) => SCORE_EVENTS[event as ScoreEvent].dimension === key)
      .reduce((sum, { points }) => sum + points, 0)
  let weightSoFar = 0
  return RENTER_DIMENSIONS.map(({ key, label, weight }) => {
    const from = Math.round((earlier * weightSoFar) / 100)
    weightSoFar += weight
    const share = Math.round((earlier * weightSoFar) / 100) - from
    return { key, label, weight, points: sumOf(key) + share }
  })
}
