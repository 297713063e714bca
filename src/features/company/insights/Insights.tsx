import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { CompanyInsights } from '@/core/api/records/companyFigures'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { shortMonth } from '@/core/months'
import { BarList } from '@/core/ui/BarList'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { MonthBars } from '@/core/ui/MonthBars'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { Rows } from '@/core/ui/Rows'
import { colors, radius, space, type } from '@/core/ui/theme'
import { PROJECTION_HISTORY_MONTHS, formatKes } from '@/rules'

import type { PanelProps } from '../overview/panel'
import { KindBars, SpendItem } from '../Spending'

const MOST_PEOPLE = 10
const MOST_ITEMS = 12

/** Where the company’s money goes, and how far it will get. */
export function Insights({ company: { id, myRole } }: PanelProps) {
  const insights = useQuery({
    queryKey: ['company-insights', id],
    queryFn: () => api<CompanyInsights>('GET', at`/companies/${id}/insights`),
  })
  const openPerson = (memberId: string) =>
    router.push({
      pathname: '/company/person',
      params: { companyId: id, memberId, ...(myRole === 'admin' && { manage: '1' }) },
    })
  return (
    <LoadState query={insights}>
      {(data) =>
        data && (
          <>
            <ThisMonth insights={data} />
            <Lately insights={data} />
            <People people={data.people} onOpen={openPerson} />
            <Card style={styles.card}>
              <Heading>What the company books</Heading>
              {data.byKind.length > 0 ? <KindBars kinds={data.byKind} /> : <NothingLately />}
            </Card>
            <Departments departments={data.byDepartment} />
            <Card>
              <Heading>Latest on the company</Heading>
              {data.recent.length === 0 ? (
                <Text style={type.bodyS}>Nothing on the company yet.</Text>
              ) : null}
              <Rows>
                {data.recent.slice(0, MOST_ITEMS).map((item) => (
                  <SpendItem key={`${item.type} ${item.id}`} item={item} />
                ))}
              </Rows>
            </Card>
            <Text style={type.caption}>
              Months are after refunds and discounts; the 90-day figures are what was booked, before
              refunds.
            </Text>
          </>
        )
      }
    </LoadState>
  )
}

const NothingLately = () => <Prose style={type.bodyS}>Nothing in the last 90 days.</Prose>

/** "−12% on all of Dec", which is a whole month beside a part of one; or nothing to compare with. */
function changeText(months: CompanyInsights['months']) {
  const [last, current] = months.slice(-2)
  if (!last?.spentCents || !current) return null
  const percent = Math.round(((current.spentCents - last.spentCents) / last.spentCents) * 100)
  const sign = current.spentCents >= last.spentCents ? '+' : '−'
  return `${sign}${Math.abs(percent)}% on all of ${shortMonth(last.month)}`
}

type InsightsProps = { insights: CompanyInsights }

function ThisMonth({ insights: { months, projection } }: InsightsProps) {
  return (
    <Card style={styles.card}>
      <Caption>THIS MONTH</Caption>
      <Text numberOfLines={1} adjustsFontSizeToFit style={type.amount}>
        {formatKes(months.at(-1)?.spentCents ?? 0)}
      </Text>
      <Prose style={type.caption}>
        {joined(changeText(months), 'after refunds and discounts')}
      </Prose>
      {projection ? <Projection projection={projection} /> : null}
      <MonthBars label="Spend by month" months={months} />
    </Card>
  )
}

type ProjectionProps = { projection: NonNullable<CompanyInsights['projection']> }

function Projection({ projection }: ProjectionProps) {
  const { projectedCents, averageCents, day, daysInMonth, topUpCents } = projection
  return (
    <View style={[styles.projection, topUpCents > 0 && styles.short]}>
      <Row label="Projected this month" value={formatKes(projectedCents)} strong />
      <Prose style={type.caption}>
        {joined(
          averageCents === null
            ? 'At this month’s pace'
            : `This month’s pace and the last ${PROJECTION_HISTORY_MONTHS} months`,
          `day ${day} of ${daysInMonth}`,
          topUpCents > 0
            ? `the wallet runs short by ${formatKes(topUpCents)}`
            : 'the wallet covers it',
        )}
      </Prose>
    </View>
  )
}

function Lately({ insights: { totals, approvals } }: InsightsProps) {
  const { spent90dCents, bookings90d, avgBookingCents, cancelled90d } = totals
  const { bookers90d, members, paused, invited } = totals
  const { pending, approved, declined, expired } = approvals
  const decided = approved + declined + expired
  return (
    <Card>
      <Heading>Last 90 days</Heading>
      <Row
        label="Spent"
        value={joined(formatKes(spent90dCents), countOf(bookings90d, 'booking'))}
      />
      {bookings90d > 0 ? <Row label="Average booking" value={formatKes(avgBookingCents)} /> : null}
      {cancelled90d > 0 ? <Row label="Cancelled" value={String(cancelled90d)} /> : null}
      <Row
        label="People booking"
        value={joined(
          `${bookers90d} of ${members}`,
          paused > 0 && `${paused} paused`,
          invited > 0 && `${invited} invited`,
        )}
      />
      {pending + decided > 0 ? (
        <Row
          label="Approvals"
          value={joined(
            pending > 0 && `${pending} waiting`,
            decided > 0 && `${Math.round((approved / decided) * 100)}% approved`,
            expired > 0 && `${expired} expired`,
          )}
        />
      ) : null}
    </Card>
  )
}

type PeopleProps = { people: CompanyInsights['people']; onOpen: (memberId: string) => void }

const People = ({ people, onOpen }: PeopleProps) => (
  <Card style={styles.card}>
    <Heading>Who books most</Heading>
    {people.length === 0 ? <NothingLately /> : null}
    <BarList
      full={people[0]?.cents}
      bars={people
        .slice(0, MOST_PEOPLE)
        .map(({ memberId, name, count, department, cents }, index) => ({
          key: memberId ?? `${name} ${index}`,
          label: joined(name, count, department),
          cents,
          onPress: memberId ? () => onOpen(memberId) : undefined,
        }))}
    />
  </Card>
)

function Departments({ departments }: { departments: CompanyInsights['byDepartment'] }) {
  const isSplit =
    departments.length > 1 || departments.some((one) => one.department !== 'No department')
  if (!isSplit) return null
  return (
    <Card style={styles.card}>
      <Heading>By department</Heading>
      <BarList
        bars={departments.map(({ department, cents }) => ({
          key: department,
          label: department,
          cents,
        }))}
      />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  projection: {
    backgroundColor: colors.page,
    borderRadius: radius.md,
    paddingHorizontal: space.md,
    paddingBottom: space.md,
  },
  short: { backgroundColor: colors.amberSoft },
})
