import type { Adventure, AdventureSummary } from '@/core/api/records/activity'
import {
  activityTypeLabel,
  BAND_LABEL,
  bandForScore,
  distanceMetres,
  packLabel,
  packSavingPercent,
  tierOnSale,
} from '@/rules'

import { iso, isoOrNull } from '../http'
import type { Point } from '../listings/view'
import { communityOf } from '../teams/teams'
import type { Person, World } from '../world'
import { causeOf } from './gifts'
import { classesUsed, runningPasses } from './passes'
import type { StoredActivity, StoredDate } from './records'
import { datesOf, holdsSeats, seatsOn, ticketsOn } from './seats'
import { refundTerms } from './terms'

export const nameOf = (world: World, personId: string) =>
  world.people.get(personId)?.record.full_name ?? 'Somebody'

export const bandOf = (world: World, personId: string) =>
  BAND_LABEL[bandForScore(world.people.get(personId)?.record.zuvo_score ?? 500)]

/** A date is ahead until it ends for its host and guests, and until it starts for all others. */
const isAhead = (world: World, date: StoredDate, isTheirs: boolean) =>
  (isTheirs ? date.endAt : date.startAt) > world.now()

/** Its host still wants to know who came, and what the wallet will get for it. */
const isToBePaid = (world: World, date: StoredDate) =>
  date.status === 'scheduled' &&
  date.endAt <= world.now() &&
  date.releasedAt === null &&
  seatsOn(world, date).going > 0

const priceFrom = ({ tiers, priceCents }: StoredActivity) => {
  const active = tiers.filter((tier) => tier.active)
  return active.length > 0 ? Math.min(...active.map((tier) => tier.priceCents)) : priceCents
}

const ratingOf = ({ reviews }: StoredActivity) =>
  reviews.length > 0
    ? Math.round((10 * reviews.reduce((sum, { rating }) => sum + rating, 0)) / reviews.length) / 10
    : null

function facts(activity: StoredActivity) {
  const { id, kind, type, title, attendance, ticketing, difficulty, recurrence } = activity
  const { meetingPoint, latitude, longitude, durationMins, distanceKm, elevationM } = activity
  return {
    id,
    kind,
    type,
    title,
    attendance,
    ticketing,
    difficulty,
    recurrence,
    meetingPoint,
    latitude,
    longitude,
    durationMins,
    distanceKm,
    elevationM,
    typeLabel: activityTypeLabel(kind, type),
    contributionsOpen: activity.cause?.open ?? false,
    tiered: activity.tiers.some(({ active }) => active),
    priceCents: priceFrom(activity),
    rating: ratingOf(activity),
    reviewCount: activity.reviews.length,
  }
}

/** The next date that somebody can still go to. */
export const nextDateOf = (world: World, activity: StoredActivity) =>
  datesOf(world, activity.id).find(
    (date) => date.status === 'scheduled' && isAhead(world, date, false),
  )

export function summaryOf(
  world: World,
  activity: StoredActivity,
  from: Point | null,
): AdventureSummary {
  const next = nextDateOf(world, activity)
  const cover = activity.photos.find(({ isCover }) => isCover) ?? activity.photos[0]
  const { latitude: lat, longitude: lng } = activity
  const isThere = from !== null && lat !== null && lng !== null
  return {
    ...facts(activity),
    cover: cover ? { card: cover.versions.card, thumb: cover.versions.thumb } : null,
    passPriceCents: activity.passPriceCents,
    packPriceCents: activity.pack?.priceCents ?? null,
    distance_m: isThere ? Math.round(distanceMetres(from, { lat, lng })) : null,
    next: next ? { startAt: iso(next.startAt), spotsLeft: seatsOn(world, next).spotsLeft } : null,
  }
}

function sessionOf(world: World, date: StoredDate, viewer: Person) {
  const { going, spotsLeft, waitlist } = seatsOn(world, date)
  const mine = ticketsOn(world, date).findLast(
    ({ personId, status }) =>
      personId === viewer.id && status !== 'cancelled' && status !== 'expired',
  )
  return {
    id: date.id,
    status: date.status,
    startAt: iso(date.startAt),
    endAt: iso(date.endAt),
    going,
    spotsLeft,
    waitlist,
    myTicket: mine ? { id: mine.id, status: mine.status } : null,
  }
}

/** An activity as one person sees it. The counts of ticket types are for one date. */
export function detailOf(
  world: World,
  activity: StoredActivity,
  viewer: Person,
  wantedDateId?: string,
): Adventure {
  const isHost = activity.hostId === viewer.id
  const dates = datesOf(world, activity.id)
  const hasTicket = (date: StoredDate) =>
    ticketsOn(world, date).some((one) => one.personId === viewer.id && holdsSeats(one))
  // Its host adds another date at the time of day of the last one.
  const isForHost = (date: StoredDate) =>
    date === dates.at(-1) || (activity.ticketing && isToBePaid(world, date))
  const shown = dates.filter(
    (date) => isAhead(world, date, isHost || hasTicket(date)) || (isHost && isForHost(date)),
  )
  const tierDate = dates.find(({ id }) => id === wantedDateId) ?? nextDateOf(world, activity)
  const seats = tierDate && seatsOn(world, tierDate)
  const priceCents = priceFrom(activity)
  const { description, status, includes, bring, minAge, weekdays, startTime, endPoint } = activity
  const { capacity, minParticipants, minCutoffHours, minorsWelcome, photos } = activity
  const { cancellationPolicy, pack, passPriceCents } = activity
  const hostHandle = world.people.get(activity.hostId)?.record.handle ?? null
  const passes = runningPasses(world, activity.id)
  const mine = passes.filter(({ personId }) => personId === viewer.id)

  return {
    ...facts(activity),
    description,
    status,
    includes,
    bring,
    minAge,
    weekdays,
    startTime,
    endPoint,
    capacity,
    minParticipants,
    minCutoffHours,
    minorsWelcome,
    photos,
    cancellationPolicy,
    isHost,
    // A link that was paid for isn't for everybody.
    onlineUrl: isHost || !activity.ticketing || dates.some(hasTicket) ? activity.onlineUrl : null,
    price: { baseCents: priceCents, platformFeeCents: 0, totalCents: priceCents },
    tiers: activity.tiers.map((tier) => {
      const sold = seats?.soldOf(tier.id) ?? 0
      return {
        id: tier.id,
        name: tier.name,
        priceCents: tier.priceCents,
        perks: tier.perks,
        capacity: tier.capacity,
        active: tier.active,
        price: { baseCents: tier.priceCents },
        ...(isHost && { sold }),
        left: Math.max(0, tier.capacity - sold),
        onSale: tierOnSale(tier, world.now()),
        salesEndAt: isoOrNull(tier.salesEndAt),
      }
    }),
    tierSessionId: tierDate?.id ?? null,
    sessions: shown.map((date) => sessionOf(world, date, viewer)),
    contributions: causeOf(world, activity, viewer),
    pass:
      passPriceCents === null
        ? null
        : {
            price: { baseCents: passPriceCents, totalCents: passPriceCents },
            ...(isHost && { holders: passes.filter(({ kind }) => kind === 'month').length }),
            mine: mine
              .filter(({ kind }) => kind === 'month')
              .map((pass) => ({
                status: pass.status,
                current: pass.startsAt <= world.now() && pass.endsAt > world.now(),
                startsAt: iso(pass.startsAt),
                endsAt: iso(pass.endsAt),
                paidAt: isoOrNull(pass.paidAt),
              })),
          },
    pack: pack && {
      price: { baseCents: pack.priceCents, totalCents: pack.priceCents },
      ...(isHost && { holders: passes.filter(({ kind }) => kind === 'pack').length }),
      classes: pack.classes,
      validDays: pack.validDays,
      label: packLabel(pack.classes, pack.validDays, 'class'),
      savingPercent: packSavingPercent(pack.priceCents, pack.classes, priceCents),
      mine: mine
        .filter(({ kind }) => kind === 'pack')
        .map((one) => ({
          status: one.status,
          startsAt: iso(one.startsAt),
          endsAt: iso(one.endsAt),
          paidAt: isoOrNull(one.paidAt),
          classesUsed: classesUsed(world, one),
          classesTotal: one.classes ?? 0,
        })),
    },
    host: {
      name: nameOf(world, activity.hostId),
      handle: hostHandle,
      band: bandOf(world, activity.hostId),
      sessionsHosted: dates.filter(({ releasedAt }) => releasedAt !== null).length,
    },
    community: activity.teamId ? communityOf(world, activity.teamId, viewer) : null,
    reviews: {
      summary: { count: activity.reviews.length, average: ratingOf(activity) ?? 0 },
      items: activity.reviews.map(({ id, rating, personId, comment, at, hostReply }) => ({
        id,
        rating,
        comment,
        hostReply,
        name: nameOf(world, personId),
        at: iso(at),
      })),
    },
    cancellationSummary: refundTerms(activity),
  }
}
