import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { PersonalInsights } from '@/core/api/records/figures'
import { shortMonth } from '@/core/months'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Empty } from '@/core/ui/Empty'
import { LoadState, RefreshFailed } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { TabRow } from '@/core/ui/TabRow'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { FavouriteCards, HabitCards } from './HabitCards'
import { activities, change, type Metric } from './insightsText'
import { MonthsCard } from './MonthsCard'

const RANGES = ['3', '6', '12'] as const
type Range = (typeof RANGES)[number]

/** What somebody spends and earns month by month, and how they go out. */
export function Insights() {
  const [range, setRange] = useState<Range>('6')
  const [metric, setMetric] = useState<Metric>('spent')
  const insights = useQuery({
    queryKey: ['insights', Number(range)],
    queryFn: () => api<PersonalInsights>('GET', at`/me/insights?months=${range}`),
  })
  return (
    <Screen edges={[]} background={colors.page} onRefresh={insights.refetch}>
      <View style={styles.page}>
        <TabRow
          tabs={RANGES.map((months) => ({ key: months, label: `${months} months` }))}
          selected={range}
          onSelect={setRange}
        />
        <LoadState
          query={insights}
          isEmpty={isEmpty}
          empty={
            <Empty
              title="Nothing to show yet"
              body={`Nothing booked or attended in the last ${range} months. Your spending and habits will show here.`}
              action={
                <Button title="Explore" onPress={() => router.navigate('/(tabs)/(explore)')} />
              }
            />
          }
        >
          {(found) => (
            <>
              <RefreshFailed query={insights} />
              <Tiles {...found} />
              <Prose style={type.bodyS}>{summaryOf(found, range)}</Prose>
              <MonthsCard key={range} {...found} metric={metric} onMetric={setMetric} />
              {found.weekdays.weekday + found.weekdays.weekend > 0 ? (
                <HabitCards {...found} />
              ) : null}
              <FavouriteCards {...found} />
              <Text style={type.caption}>
                What you paid, less deposits (they come back). Bookings your company paid count only
                your co-pay. Times are Nairobi time.
              </Text>
            </>
          )}
        </LoadState>
      </View>
    </Screen>
  )
}

const isEmpty = ({ totals: { count, spentCents, earnedCents } }: PersonalInsights) =>
  count === 0 && spentCents === 0 && earnedCents === 0

function summaryOf({ totals, earns }: PersonalInsights, range: Range) {
  const { spentCents, count, avgPerMonth, earnedCents } = totals
  return [
    `Last ${range} months: ${formatKes(spentCents)} spent`,
    activities(count),
    `about ${avgPerMonth} a month`,
    ...(earns ? [`${formatKes(earnedCents)} earned`] : []),
  ].join(' · ')
}

function Tiles({ thisMonth, series, earns }: PersonalInsights) {
  const { spentCents, prevSpentCents, earnedCents, prevEarnedCents, count, prevCount } = thisMonth
  const month = shortMonth(thisMonth.month)
  const before = series.at(-2)?.month
  return (
    <View style={styles.tiles}>
      <Tile
        label={`Spent in ${month}`}
        value={formatKes(spentCents)}
        sub={change(spentCents, prevSpentCents, before)}
      />
      {earns ? (
        <Tile
          label={`Earned in ${month}`}
          value={formatKes(earnedCents)}
          sub={change(earnedCents, prevEarnedCents, before)}
        />
      ) : (
        <Tile
          label={`Activities in ${month}`}
          value={String(count)}
          sub={change(count, prevCount, before)}
        />
      )}
    </View>
  )
}

const Tile = ({ label, value, sub }: { label: string; value: string; sub?: string }) => (
  <Card style={styles.tile}>
    <Text numberOfLines={1} style={type.caption}>
      {label}
    </Text>
    <Text numberOfLines={1} adjustsFontSizeToFit style={type.figure}>
      {value}
    </Text>
    {sub ? <Text style={type.caption}>{sub}</Text> : null}
  </Card>
)

const styles = StyleSheet.create({
  page: { flexGrow: 1, gap: space.lg },
  tiles: { flexDirection: 'row', gap: space.md },
  tile: { flex: 1, gap: space.xs, padding: space.md },
})
