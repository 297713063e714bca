import type { SearchResults } from '@/core/api/records/search'
import {
  ADVENTURE_KEYWORDS,
  CATEGORY_LABEL,
  CLASS_KEYWORDS,
  groupOf,
  shortAddress,
  tabOf,
} from '@/rules'

import { activitiesOf } from '../activities/store'
import { summaryOf as activitySummary } from '../activities/view'
import { publicAddress, summaryOf, type Point } from '../listings/view'
import { findableTeams } from '../teams/teams'
import type { World } from '../world'

const MOST = 20

type Wanted = { text: string; group?: string; from: Point | null }

/** Every word of the text begins a word of what is said about the thing. */
function fits(text: string, about: (string | null | undefined)[]): boolean {
  const known = about
    .filter(Boolean)
    .join(' ')
    .toLowerCase()
    .split(/[\s,·-]+/)
  return text
    .toLowerCase()
    .split(/\s+/)
    .every((word) => known.some((one) => one.startsWith(word)))
}

const manyOf = (word: string) =>
  `${word.replace(/(?<=[^aeiou])y$/, 'ie').replace(/(?<=s|sh|ch)$/, 'e')}s`

/** What kind of thing it is, also as people ask for many: "Pitch", "pitches". */
const kinds = (...labels: string[]) =>
  labels.flatMap((label) => [label, label.replaceAll(/\w+/g, manyOf)])

/** What else people call an activity: a run club is "jogging". Events have no such words. */
const KEYWORDS: Partial<Record<string, string>> = { ...ADVENTURE_KEYWORDS, ...CLASS_KEYWORDS }

type Found = { distanceM?: number | null }
const byDistance = (a: Found, b: Found) => (a.distanceM ?? 0) - (b.distanceM ?? 0)

/** Places, activities and teams by their words, the nearest first. */
export function search(world: World, { text, group, from }: Wanted): SearchResults {
  const listings = [...world.listings.values()]
    .filter((listing) => {
      const { status, category, title } = listing
      return (
        status === 'active' &&
        (!group || tabOf(groupOf(category)) === group) &&
        // Nobody finds out by trying which street a home is in.
        fits(text, [
          title,
          publicAddress(listing),
          ...kinds(CATEGORY_LABEL[category], groupOf(category)),
        ])
      )
    })
    .map((listing) => {
      const { id, title, category, distance_m, insurance_tier, ...place } = summaryOf(
        world,
        listing,
        from ?? { lat: listing.latitude, lng: listing.longitude },
      )
      return {
        id,
        title,
        category,
        price_per_hour: place.price_per_hour,
        price_per_day: place.price_per_day,
        price_from: place.price_from,
        distanceM: from ? distance_m : null,
        area: shortAddress(listing),
        insuranceTier: insurance_tier,
      }
    })
  const adventures = [...activitiesOf(world).activities.values()]
    .filter((activity) => activity.status === 'active')
    .map((activity) => activitySummary(world, activity, from))
    .filter(
      ({ title, type, typeLabel, meetingPoint, kind, next }) =>
        next !== null &&
        fits(text, [title, meetingPoint, KEYWORDS[type], ...kinds(typeLabel, kind)]),
    )
    .map((activity) => ({
      id: activity.id,
      title: activity.title,
      type: activity.type,
      typeLabel: activity.typeLabel,
      thumb: activity.cover?.thumb ?? null,
      distanceM: activity.distance_m,
      meetingPoint: activity.meetingPoint,
      priceCents: activity.priceCents,
      nextStartAt: activity.next?.startAt ?? null,
      spotsLeft: activity.next?.spotsLeft ?? null,
    }))
  const teams = findableTeams(world).filter(({ name, handle, sport }) =>
    fits(text, [name, handle, sport, ...kinds('team')]),
  )
  return {
    adventures: group && group !== 'adventure' ? [] : adventures.sort(byDistance).slice(0, MOST),
    listings: group === 'adventure' ? [] : listings.sort(byDistance).slice(0, MOST),
    teams: group
      ? []
      : teams.map(({ id, name, handle, sport, format }) => ({
          id,
          name,
          handle,
          sport,
          format: format ?? null,
        })),
  }
}
