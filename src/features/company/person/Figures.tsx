import { StyleSheet, Text, View } from 'react-native'

import type {
  CompanyPerson,
  CompanySpendEntry,
  SpendByKind,
} from '@/core/api/records/companyFigures'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { Meter } from '@/core/ui/Meter'
import { MonthBars } from '@/core/ui/MonthBars'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { Rows } from '@/core/ui/Rows'
import { colors, space, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { KindBars, SpendItem } from '../Spending'

type PersonProps = { person: CompanyPerson }

/** Stands behind a limit that is the company’s own. */
const defaultNote = (own: number | null) => (own === null ? ' (company default)' : '')

/** What they have put on the company since the first, and how much more they may. */
export function ThisMonth({ person }: PersonProps) {
  const { effectiveMonthlyLimitCents: limit, effectiveBookingLimitCents: perBooking } = person
  const allCents = person.months.at(-1)?.spentCents ?? 0
  const spentCents = person.spentThisMonthCents ?? allCents
  const left = Math.max(0, (limit ?? 0) - spentCents)
  return (
    <Card style={styles.card}>
      <Caption>THIS MONTH</Caption>
      <Text numberOfLines={1} adjustsFontSizeToFit style={type.amount}>
        {formatKes(spentCents)}
      </Text>
      {limit === null ? (
        <Text style={type.caption}>No monthly limit</Text>
      ) : (
        <>
          <Meter
            value={spentCents}
            of={limit}
            color={spentCents >= limit ? colors.warning : colors.forestLight}
            height={8}
          />
          <Prose style={type.caption}>
            {joined(
              `of ${formatKes(limit)} a month${defaultNote(person.monthlyLimitCents)}`,
              `${formatKes(left)} left`,
            )}
          </Prose>
        </>
      )}
      {allCents > spentCents ? (
        <Prose style={type.caption}>
          {`Besides, ${formatKes(allCents - spentCents)} on their wellness plan.`}
        </Prose>
      ) : null}
      <Prose style={type.caption}>
        {`Per booking: ${perBooking === null ? 'no limit' : `${formatKes(perBooking)}${defaultNote(person.bookingLimitCents)}`}`}
      </Prose>
    </Card>
  )
}

/** What became of requests: "1 waiting · 3 approved", or nothing. */
const approvalsText = (counts: CompanyPerson['approvals']) =>
  joined(
    counts.pending > 0 && `${counts.pending} waiting`,
    counts.approved > 0 && `${counts.approved} approved`,
    counts.declined > 0 && `${counts.declined} declined`,
    counts.expired > 0 && `${counts.expired} expired`,
  )

export function Months({ person: { months, totals, approvals } }: PersonProps) {
  const { bookings90d, spent90dCents, cancelled90d } = totals
  const asked = approvalsText(approvals)
  return (
    <Card style={styles.card}>
      <Heading>Last 6 months</Heading>
      <MonthBars label="Spend by month" months={months} />
      <View>
        <Row
          label="Last 90 days"
          value={joined(countOf(bookings90d, 'booking'), formatKes(spent90dCents))}
        />
        {cancelled90d > 0 ? <Row label="Cancelled" value={String(cancelled90d)} /> : null}
        {asked ? <Row label="Approvals" value={asked} /> : null}
      </View>
    </Card>
  )
}

export const WhatTheyBook = ({ kinds }: { kinds: readonly SpendByKind[] }) =>
  kinds.length > 0 ? (
    <Card style={styles.card}>
      <Heading>What they book</Heading>
      <KindBars kinds={kinds} />
      <Prose style={type.caption}>Last 90 days, before refunds.</Prose>
    </Card>
  ) : null

export const LatestItems = ({ items }: { items: readonly CompanySpendEntry[] }) => (
  <Card>
    <Heading>Latest on the company</Heading>
    {items.length === 0 ? <Text style={styles.none}>Nothing on the company yet.</Text> : null}
    <Rows>
      {items.map((item) => (
        <SpendItem key={`${item.type} ${item.id}`} item={{ ...item, who: undefined }} withState />
      ))}
    </Rows>
  </Card>
)

const styles = StyleSheet.create({
  card: { gap: space.sm },
  none: { ...type.bodyS, marginTop: space.sm },
})
