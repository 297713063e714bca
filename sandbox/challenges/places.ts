import type { ChallengePitch, Slot } from '@/core/api/records/challenge'
import { HOUR_MS, NAIROBI, type ListingCategory, type TeamSport } from '@/rules'

import { canBeHad, priceOfTime } from '../bookings/kinds/hours'
import { NEIGHBOURHOODS, type Neighbourhood } from '../listings/city/neighbourhoods'
import { placesNear } from '../listings/find'
import { publicAddress, type Point } from '../listings/view'
import { teamWith } from '../teams/teams'
import type { Person, World } from '../world'
import type { StoredChallenge } from './records'

const ON_GRASS: readonly TeamSport[] = ['football', 'rugby', 'hockey']

const isFor = (sport: TeamSport, category: ListingCategory) =>
  sport === 'other'
    ? category === 'sports_pitch' || category === 'sports_court'
    : category === (ON_GRASS.includes(sport) ? 'sports_pitch' : 'sports_court')

/** As far as people go for a game. */
const RADIUS_KM = 30
const MOST = 20

/** Where the two teams would like to play, as they have named it. */
function areasOf(world: World, challenge: StoredChallenge): string[] {
  const { challenger, challenged, locationPreference, preferredArea } = challenge
  const host = { challenger_home: challenger, challenged_home: challenged, neutral: null }
  const home = teamWith(world, host[locationPreference]?.id ?? '')?.homeArea
  return [preferredArea, home].flatMap((area) => area?.trim().toLowerCase() || [])
}

const middleOf = (areas: readonly string[]): Point | undefined => {
  const names = Object.keys(NEIGHBOURHOODS) as Neighbourhood[]
  const name = names.find((one) => areas.includes(one.toLowerCase()))
  return name && NEIGHBOURHOODS[name]
}

/** Pitches that are free at the agreed time: where they would like to play first, then the nearest. */
export function pitchesFor(
  world: World,
  challenge: StoredChallenge,
  { viewer, time, from }: { viewer: Person; time: Slot; from: Point | null },
): ChallengePitch[] {
  const areas = areasOf(world, challenge)
  const [start, end] = [new Date(time.start), new Date(time.end)]
  const near = from ?? middleOf(areas) ?? NAIROBI
  return placesNear(world, { group: 'sports', from: near, radiusKm: RADIUS_KM }, viewer)
    .flatMap((place) => {
      const listing = world.listings.get(place.id)
      if (!listing || !isFor(challenge.sport, place.category)) return []
      const wanted = { listing, start, end, spots: 1 }
      if (!canBeHad(world, wanted)) return []
      const hours = (end.getTime() - start.getTime()) / HOUR_MS
      const { id, title, category, distance_m } = place
      const addressText = publicAddress(listing)
      const where = `${title} ${addressText}`.toLowerCase()
      return [
        {
          id,
          title,
          category,
          addressText,
          distanceM: from && distance_m,
          preferred: areas.some((area) => where.includes(area)),
          // At that time: evenings may cost more.
          price_per_hour: place.price_per_hour
            ? Math.round(priceOfTime(wanted).baseCents / hours)
            : null,
          price_per_day: place.price_per_day ?? null,
          insurance_tier: place.insurance_tier ?? null,
        },
      ]
    })
    .sort((one, other) => Number(other.preferred) - Number(one.preferred))
    .slice(0, MOST)
}
