/*
 * Puts together the browsing screen: the stored choice and the phone's position make the query,
 * and its one result feeds the bar on top and either the map or the list below. Choices change
 * through the same callback from bar and list, which gives a new query. Whether the filters are
 * open and whether the free slots show on the map is kept here, since the bar and the view below
 * both act on it.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { track } from '@/core/analytics'
import type { FreeSlot } from '@/core/api/records/happening'
import type { Position } from '@/core/device/location'
import { mapsAvailable } from '@/core/map/MapView'
import { colors } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'

import { useHappeningChoice } from './choice'
import { HappeningBar } from './HappeningBar'
import { HappeningList } from './HappeningList'
import { HappeningMap } from './HappeningMap'
import { feedCloseBy, happeningQuery } from './queries'

/** What can still be had. While that is all, it is the same list, and a minute draws nothing anew. */
function notBegun(slots: FreeSlot[], now: number): FreeSlot[] {
  // The comparison is strict, so a slot that starts at this very moment is already gone.
  const left = slots.filter(({ startAt }) => Date.parse(startAt) > now)
  return left.length < slots.length ? left : slots
}

/** What is on soon around here: activities, games, matches, leagues, and pitches free today. */
export function HappeningBrowse({ here }: { here: Position | null }) {
  const { choice, change, isRead } = useHappeningChoice()
  const client = useQueryClient()
  const feed = useQuery({
    ...happeningQuery({ ...choice, here }),
    enabled: isRead,
    // Gives the screen something to draw at once if the cache holds a feed that will do. The
    // update time of 0 marks it as long out of date, so that it doesn't pass for a fresh reply.
    initialData: () => feedCloseBy(client, { ...choice, here }),
    initialDataUpdatedAt: 0,
  })
  const now = useNow(60_000)
  const [filtering, setFiltering] = useState(false)
  const [showsFree, setShowsFree] = useState(false)
  // What was looked for last time is read in a moment; nothing else is to flash up before.
  if (!isRead) return <View style={styles.screen} />

  const hasSlots = choice.kind === 'all' || choice.kind === 'game'
  // For other kinds the slots stay empty, which also takes the free panel off the map and out of
  // the list.
  const slots = hasSlots ? notBegun(feed.data?.freeTonight ?? [], now) : []
  // Where maps can't be shown, the list stands in, while the stored choice keeps "map" untouched.
  const view = mapsAvailable ? choice.view : 'list'
  const toggleFree = () => {
    track('happening_filter', { free: !showsFree })
    setShowsFree(!showsFree)
  }
  return (
    <View style={styles.screen}>
      <HappeningBar
        choice={{ ...choice, view }}
        onChange={change}
        counts={feed.data?.counts}
        hasPlace={here !== null}
        open={filtering}
        onOpen={setFiltering}
        free={
          view === 'map'
            ? { count: slots.length, shown: showsFree && slots.length > 0, onPress: toggleFree }
            : undefined
        }
      />
      {view === 'map' ? (
        <HappeningMap
          feed={feed}
          slots={slots}
          here={here}
          showFree={showsFree}
          onHideFree={() => setShowsFree(false)}
        />
      ) : (
        <HappeningList
          feed={feed}
          slots={slots}
          choice={choice}
          onChange={change}
          here={here}
          onOpenFilters={() => setFiltering(true)}
        />
      )}
    </View>
  )
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: colors.white } })
