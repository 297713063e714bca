import type { Recommendation, RecommendationFeed } from '@/core/api/records/happening'
import { CATEGORY_LABEL, interestFor, NAIROBI, type ActivityType } from '@/rules'

import { activitiesOf } from '../activities/store'
import { summaryOf as activitySummary } from '../activities/view'
import { isCompleted } from '../bookings/outcome'
import { summaryOf, type Point } from '../listings/view'
import type { Person, World } from '../world'

const MOST = 10
const NEAR_M = 12_000

/** Why it is here: "Because you like football". Null when none of the person's interests does. */
function liked(person: Person, what: Parameters<typeof interestFor>[1]) {
  const interest = interestFor(person.record.interests ?? [], what)
  return interest && `Because you like ${interest.label.toLowerCase()}`
}

type Ranked = { rank: number; pick: Recommendation }

/** Places that fit, with what speaks for each: a reason that is true. */
function places(world: World, person: Person, from: Point): Ranked[] {
  const visited = new Set(
    [...world.bookings.values()]
      .filter((booking) => booking.renterId === person.id && isCompleted(booking))
      .map(({ listingId }) => listingId),
  )
  return [...world.listings.values()].flatMap((listing) => {
    if (listing.status !== 'active' || listing.ownerId === person.id) return []
    const place = summaryOf(world, listing, from, person)
    if (place.distance_m > NEAR_M) return []
    const offer = place.offer_percent ?? 0
    const rating = place.rating ?? 0
    const likes = liked(person, { category: listing.category })
    const reason = visited.has(listing.id)
      ? 'You’ve been here before'
      : (likes ?? (offer > 0 ? `${offer}% off now` : rating >= 4.7 ? 'Top rated near you' : null))
    if (!reason) return []
    const rank =
      Number(likes !== null) * 3 + Number(visited.has(listing.id)) * 2 + rating - offer / 100
    return [
      {
        rank,
        pick: {
          kind: 'listing',
          id: place.id,
          title: place.title,
          reason,
          category: place.category,
          categoryLabel: CATEGORY_LABEL[place.category],
          photo: place.photo_card ?? null,
          distanceM: place.distance_m,
          rating,
          price_per_hour: place.price_per_hour,
          price_per_day: place.price_per_day,
          price_from: place.price_from,
          insuranceTier: place.insurance_tier,
        },
      },
    ]
  })
}

function activities(world: World, person: Person, from: Point): Ranked[] {
  return [...activitiesOf(world).activities.values()].flatMap((activity) => {
    const { kind, id, title, type, typeLabel, cover, next, priceCents, distance_m } =
      activitySummary(world, activity, from)
    const isNear = distance_m == null || distance_m <= NEAR_M
    if (!next || !isNear || activity.hostId === person.id || (next.spotsLeft ?? 0) <= 0) return []
    const likes = liked(person, { activityType: type as ActivityType })
    if (!likes && priceCents > 0) return []
    const reason = likes ?? 'Free to join'
    const pick: Recommendation = {
      kind,
      id,
      title,
      reason,
      typeLabel,
      priceCents,
      photo: cover?.card ?? null,
      nextAt: next.startAt,
    }
    return [{ rank: likes ? 7 : 3, pick }]
  })
}

/** What might suit somebody, the best first, places and activities in turn. */
export function recommendations(
  world: World,
  person: Person,
  from: Point | null,
): RecommendationFeed {
  const best = (ranked: Ranked[]) => ranked.sort((a, b) => b.rank - a.rank).slice(0, MOST / 2)
  const [some, others] = [
    best(places(world, person, from ?? NAIROBI)),
    best(activities(world, person, from ?? NAIROBI)),
  ]
  const mixed = some.flatMap(({ pick }, nth) => [pick, ...(others[nth] ? [others[nth].pick] : [])])
  return { items: mixed, personal: (person.record.interests ?? []).length > 0 }
}
