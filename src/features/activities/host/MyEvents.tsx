import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { HostedEvent } from '@/core/api/records/activity'
import { shortHours } from '@/core/format/figures'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { ask } from '@/core/ui/dialog'
import { Empty } from '@/core/ui/Empty'
import { ErrorText } from '@/core/ui/ErrorText'
import { Figure, type FigureProps } from '@/core/ui/Figure'
import { List } from '@/core/ui/List'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { SubChip } from '@/core/ui/SubChip'
import { colors, space, type } from '@/core/ui/theme'
import { ADVENTURE_RELEASE_AFTER_MS, formatKes } from '@/rules'

import { EventCard, type EventCardProps } from './EventCard'
import { EVENT_FILTERS, totalsOf, type EventFilter } from './eventSales'
import { hostedEventsQuery } from './queries'

/** How an organiser's events sell, and what they bring in. */
export function MyEvents() {
  const events = useQuery(hostedEventsQuery)
  useReloadOnFocus(events)
  return (
    <View style={styles.page}>
      <LoadState query={events}>
        {(all) => <Events all={all} error={events.error} onReload={events.refetch} />}
      </LoadState>
    </View>
  )
}

const askToPause = () =>
  ask({
    title: 'Pause sales?',
    message: 'People with tickets keep them; nobody new can buy or give until you resume.',
    buttons: [
      { key: 'keep', label: 'Keep selling', style: 'cancel' },
      { key: 'pause', label: 'Pause' },
    ],
  })

/** Stops and starts the sales of one event at a time. */
function useSales() {
  const { change, busy, error } = useChange('activity')
  const [changedId, setChangedId] = useState<string>()
  const turn = (id: string, status: 'active' | 'paused') =>
    change(() => {
      setChangedId(id)
      return api('PATCH', at`/adventures/${id}`, { status })
    })
  return {
    of: ({ id }: HostedEvent) => ({
      isBusy: busy && id === changedId,
      isLocked: busy,
      error: id === changedId ? error : undefined,
    }),
    /** Of an event that is no longer among these. */
    errorBeside: (shown: HostedEvent[]) =>
      shown.every(({ id }) => id !== changedId) ? error : undefined,
    onPause: async ({ id }: HostedEvent) => {
      if ((await askToPause()) === 'pause') await turn(id, 'paused')
    },
    onResume: ({ id }: HostedEvent) => turn(id, 'active'),
  }
}

type EventsProps = { all: HostedEvent[]; error: unknown; onReload: () => Promise<unknown> }

function Events({ all, error, onReload }: EventsProps) {
  const [filter, setFilter] = useState<EventFilter>('upcoming')
  const { of, errorBeside, onPause, onResume } = useSales()
  const shown = all.filter((event) => EVENT_FILTERS.find(({ key }) => key === filter)?.shows(event))
  return (
    <List
      data={shown.map((event) => ({ event, ...of(event), onPause, onResume }))}
      keyExtractor={keyOf}
      renderItem={renderEvent}
      onRefresh={onReload}
      contentContainerStyle={styles.list}
      ListHeaderComponent={
        <View style={styles.top}>
          <Totals events={all} />
          <Button title="🎉 List a new event" onPress={() => router.push('/event/new')} />
          <View style={styles.row}>
            {EVENT_FILTERS.map(({ key, label }) => (
              <SubChip
                key={key}
                label={label}
                selected={key === filter}
                onPress={() => setFilter(key)}
              />
            ))}
          </View>
          <ErrorText>{error ? errorMessage(error) : errorBeside(shown)}</ErrorText>
        </View>
      }
      ListEmptyComponent={
        <Empty
          title={filter === 'upcoming' ? 'No upcoming events' : 'Nothing here'}
          body={
            all.length > 0
              ? 'Switch the filter above to see your other events.'
              : 'List a concert, party, conference or fundraiser — tickets with tiers, or contributions for a cause.'
          }
        />
      }
    />
  )
}

const keyOf = ({ event }: EventCardProps) => event.id
const renderEvent = ({ item }: { item: EventCardProps }) => <EventCard {...item} />

function Totals({ events }: { events: HostedEvent[] }) {
  const { upcoming, ticketsSold, toBePaidCents, paidOutCents, raisedCents } = totalsOf(events)
  return (
    <>
      <View style={styles.row}>
        <Tile value={upcoming} label="Upcoming events" />
        <Tile value={ticketsSold} label="Tickets sold" />
        <Tile value={formatKes(toBePaidCents)} label="To be paid (after ZUVO’s fees)" />
        <Tile value={formatKes(raisedCents)} label="Raised" />
      </View>
      {paidOutCents > 0 ? (
        <Prose style={type.bodyS}>
          {`${formatKes(paidOutCents)} already paid to your ZUVO wallet. Ticket money and contributions arrive ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after each date.`}
        </Prose>
      ) : null}
    </>
  )
}

const Tile = (figure: FigureProps) => (
  <Card style={styles.tile}>
    <Figure {...figure} />
  </Card>
)

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.page },
  list: { padding: space.lg },
  top: { gap: space.lg, paddingBottom: space.lg },
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  // Two to a row.
  tile: { flexBasis: '45%', flexGrow: 1, padding: space.md },
})
