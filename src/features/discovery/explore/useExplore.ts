import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import type { ListingSummary } from '@/core/api/records/listing'
import { useIsPart } from '@/core/cache/useIsPart'
import { haptics } from '@/core/device/haptics'
import { regionAround, type Region } from '@/core/map/mapTypes'
import { mapsAvailable } from '@/core/map/MapView'
import type { CategoryKey } from '@/core/ui/theme'
import { NO_ACTIVITY_FILTERS } from '@/entities/activity/activityFilters'
import { nearbyQuery } from '@/entities/listing/queries'
import type { SortMode } from '@/entities/listing/SortBar'
import type { PlaceItem } from '@/entities/listing/usePlaceCard'
import { useRenterPrice } from '@/entities/listing/useRenterPrice'
import { useSponsored } from '@/entities/promotion/sponsored'
import { NAIROBI } from '@/rules'

import { isOfNewKind, measuredFrom, sortPlaces, type ShownKind } from './exploreResults'
import { lastArea, placesCloseBy } from './lastSearches'
import { matchesFilters, NO_FILTERS, type ListingFilters } from './listingFilters'
import { isPlacesTab, type ExploreTab } from './tabs'
import { useActivityChoice } from './useActivityChoice'
import { useHere } from './useHere'

/** What people look for: a group, perhaps one kind of it, and what it must be like. */
export type Choice = {
  group: CategoryKey
  sub: ShownKind | null
  filters: ListingFilters
}

const START_KM = 20
export const WIDEST_KM = 50

const NONE: ListingSummary[] = []

/** What Explore shows, as a map and as a list alike, and every way to change it. */
export function useExplore() {
  const client = useQueryClient()
  /** A tab without places is open; the group below it stays as it was. */
  const [otherTab, setOtherTab] = useState<Exclude<ExploreTab, CategoryKey> | null>(null)
  const activities = useActivityChoice()
  const [choice, setChoice] = useState<Choice>({ group: 'sports', sub: null, filters: NO_FILTERS })
  const [area, setArea] = useState(() => lastArea(client) ?? { ...NAIROBI, radiusKm: START_KM })
  const [sort, setSort] = useState<SortMode>('near')
  const [view, setView] = useState<'map' | 'list'>('map')
  /** Where the map last came to rest, and whether a finger has moved it since the last search. */
  const [mapAt, setMapAt] = useState({
    region: regionAround(area, 0.15),
    moved: false,
  })
  /** The map is to show all of the next results. */
  const [fitPending, setFitPending] = useState(true)
  const [selectedId, select] = useState<string | null>(null)

  /** They have said themselves where to look: their own place, known later, must not pull it away. */
  const [isChosen, setIsChosen] = useState(false)
  const searchAround = (centre: { lat: number; lng: number }, radiusKm: number) =>
    setArea({ lat: centre.lat, lng: centre.lng, radiusKm })

  const here = useHere((position) => {
    if (isChosen) return
    searchAround(position, START_KM)
    setFitPending(true)
  })

  const { group, sub, filters } = choice
  const search = { group, sub: sub === 'new' ? null : sub, ...area }
  const query = nearbyQuery(search)
  const nearby = useQuery({
    ...query,
    initialData: () => placesCloseBy(client, search),
    initialDataUpdatedAt: 0,
  })
  const isPart = useIsPart(query.queryKey, nearby)
  const slots = useSponsored(search, !filters.offers && otherTab === null)

  const { allIn } = useRenterPrice()
  const passing = <Place extends ListingSummary>(places: Place[], wanted: ListingFilters) =>
    places.filter(
      (place) =>
        matchesFilters(place, wanted, allIn, group) && (sub !== 'new' || isOfNewKind(place, group)),
    )
  // The server tells how far places are from the middle of the search, which may be across town.
  const fromHere = <Place extends ListingSummary>(places: Place[]) =>
    isChosen && here ? measuredFrom(here, places) : places
  const found = fromHere(nearby.data ?? NONE)
  // Alone they would hide that the places are still on their way, or couldn't be loaded.
  const sponsored = nearby.data
    ? passing(fromHere(slots), filters).map((slot): PlaceItem => ({ ...slot, sponsored: true }))
    : []

  /** Looks for something else, in the same area. */
  const narrow = (next: Partial<Choice>) => {
    setChoice({ ...choice, ...next })
    select(null)
    setFitPending(true)
  }

  const tab: ExploreTab = otherTab ?? group
  const openTab = (next: ExploreTab) => {
    if (isPlacesTab(next)) {
      setOtherTab(null)
      return narrow({ group: next, sub: null, filters: NO_FILTERS })
    }
    setOtherTab(next)
    select(null)
    if (next !== tab && next !== 'happening') activities.setFilters(NO_ACTIVITY_FILTERS)
  }

  return {
    tab,
    openTab,
    activities,
    choice,
    narrow,
    area,
    here,
    nearby,
    /** This is what there is, not what stands in until the server answers, unless that has to do. */
    isSettled:
      nearby.data !== undefined && ((nearby.dataUpdatedAt > 0 && !isPart) || nearby.isError),
    /** There is nothing to show, and not because there is nothing. */
    failed: nearby.error !== null && nearby.data === undefined,
    /** All that is near, whatever the filters. */
    found,
    places: sortPlaces(passing(found, filters), sort, group),
    sponsored,
    countFor: (wanted: ListingFilters) => nearby.data && passing(found, wanted).length,

    searchWider: () => {
      searchAround(area, WIDEST_KM)
      setFitPending(true)
    },
    searchThisArea: () => {
      const { latitude, longitude, latitudeDelta } = mapAt.region
      // Half the height of the map; a degree of latitude is 111 km.
      const radiusKm = Math.round((latitudeDelta * 111) / 2)
      searchAround({ lat: latitude, lng: longitude }, Math.min(WIDEST_KM, Math.max(3, radiusKm)))
      setIsChosen(true)
      setMapAt({ ...mapAt, moved: false })
      select(null)
    },

    sort,
    chooseSort: (mode: SortMode) => {
      if (mode === sort) return
      haptics.selection()
      setSort(mode)
    },

    view: mapsAvailable ? view : 'list',
    setView,
    mapAt,
    noteMapAt: (region: Region, isGesture: boolean) =>
      setMapAt({ region, moved: mapAt.moved || isGesture }),
    fitPending,
    noteFitted: () => setFitPending(false),
    selectedId,
    select,
  }
}

export type ExploreState = ReturnType<typeof useExplore>
