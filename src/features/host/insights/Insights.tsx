import { keepPreviousData, useQuery } from '@tanstack/react-query'
import { router, useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { ScrollView, StyleSheet, Text } from 'react-native'

import type { ListingAnalytics } from '@/core/api/records/figures'
import { WEB_HOST } from '@/core/legal'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Heading } from '@/core/ui/Heading'
import { Loading } from '@/core/ui/Loading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { PullToRefresh } from '@/core/ui/PullToRefresh'
import { Row } from '@/core/ui/Row'
import { colors, space, type } from '@/core/ui/theme'
import { minuteLabel, OPEN_HOURS, formatKes } from '@/rules'

import { pricedBy, type PricedBy } from '../manage/hours/hoursForm'
import { Heatmap } from '../occupancy/Heatmap'
import { percent } from '../occupancy/share'
import { TodayBars } from '../occupancy/TodayBars'
import { insightsQuery, manageQuery } from '../queries'
import { BusyAndQuiet } from './BusyAndQuiet'

const WINDOWS = [4, 8, 12]

/** How one place has done: how full it was, what it brought in, and what became of its bookings. */
export function Insights() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const [weeks, setWeeks] = useState(4)
  // The last window's figures lend their title only.
  const query = useQuery({ ...insightsQuery(id, weeks), placeholderData: keepPreviousData })
  const place = useQuery(manageQuery(id))

  return (
    <ScrollView
      style={styles.page}
      contentContainerStyle={styles.content}
      refreshControl={<PullToRefresh onRefresh={query.refetch} />}
    >
      {query.data ? <Heading size="h2">{query.data.listing.title}</Heading> : null}
      <Choices
        values={WINDOWS}
        labelOf={(count) => `${count} weeks`}
        selected={weeks}
        onPick={setWeeks}
      />
      {query.isPlaceholderData || place.isLoading ? (
        <Loading />
      ) : (
        <LoadState query={query}>
          {(data) => <Figures data={data} prices={place.data ? pricedBy(place.data) : 'hours'} />}
        </LoadState>
      )}
    </ScrollView>
  )
}

function Figures({ data, prices }: { data: ListingAnalytics; prices: PricedBy }) {
  const { listing, window, utilisation, heatmap, today, revenue } = data
  const { id: listingId, title, ownerId, capacity } = listing
  return (
    <>
      <Card style={styles.card}>
        <Caption>{`HOW FULL · LAST ${window.weeks} WEEKS`}</Caption>
        <Text style={type.amount}>{percent(utilisation)}</Text>
        <Prose style={type.bodyS}>
          {`of open ${capacity > 1 ? 'places' : 'hours'} booked, ${minuteLabel(OPEN_HOURS.from * 60)}–${minuteLabel(OPEN_HOURS.to * 60)}. Owner blocks don’t count against you.`}
        </Prose>
        <Heatmap cells={heatmap} />
      </Card>
      <BusyAndQuiet data={data} prices={prices} />
      <Card style={styles.card}>
        <Caption>TODAY</Caption>
        <TodayBars today={today} />
      </Card>
      <Button
        title="⭐ Reviews — read and reply"
        variant="secondary"
        onPress={() =>
          router.push({ pathname: '/reviews/[listingId]', params: { listingId, title, ownerId } })
        }
      />
      <Card>
        <Caption>EARNINGS</Caption>
        <Row label="This week" value={formatKes(revenue.week)} />
        <Row label="This month" value={formatKes(revenue.month)} />
        <Row label="All time" value={formatKes(revenue.allTime)} strong />
      </Card>
      <ViewsAndBookings data={data} />
    </>
  )
}

function ViewsAndBookings({ data: { window, metrics } }: { data: ListingAnalytics }) {
  const { views, booked, conversion, avgHours } = metrics
  return (
    <>
      <Card>
        <Caption>{`VIEWS · LAST ${window.weeks} WEEKS`}</Caption>
        <Row label="People who viewed" value={String(views)} />
        <Row label="Bookings made" value={String(booked)} />
        <Row
          label="Viewed → booked"
          value={conversion === null ? '—' : percent(conversion)}
          strong
        />
        <Text style={type.caption}>
          {`Each person counts once a day, in the app or on ${WEB_HOST}. Better photos and a clear price usually lift this.`}
        </Text>
      </Card>
      <Card>
        <Caption>{`BOOKINGS · LAST ${window.weeks} WEEKS`}</Caption>
        <Row label="Paid bookings" value={String(metrics.bookings)} />
        <Row label="Completed" value={String(metrics.completed)} />
        <Row label="Average length" value={avgHours ? `${avgHours.toFixed(1)} h` : '—'} />
        <Row label="No-show rate" value={percent(metrics.noShowRate)} />
        <Row label="Ran into overtime" value={percent(metrics.overtimeRate)} />
        <Row label="Cancelled" value={String(metrics.cancelled)} />
      </Card>
    </>
  )
}

const styles = StyleSheet.create({
  page: { backgroundColor: colors.page },
  content: { flexGrow: 1, gap: space.lg, padding: space.lg, paddingBottom: space.xxl },
  card: { gap: space.md },
})
