import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { MyCompanyRequest } from '@/core/api/records/company'
import type { MyCompanyUse } from '@/core/api/records/companyFigures'
import { formatDate } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Card } from '@/core/ui/Card'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { MonthBars } from '@/core/ui/MonthBars'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { Rows } from '@/core/ui/Rows'
import { colors, font, space, type } from '@/core/ui/theme'
import { openBooking } from '@/entities/booking/openBooking'
import { COMPANY_APPROVAL_REASON_LABEL, formatKes } from '@/rules'

import { KindBars, SpendItem } from '../Spending'

/** What somebody has put on the company themselves, and where this month’s pace leads. */
export function MyUse({ companyId }: { companyId: string }) {
  const use = useQuery({
    queryKey: ['company-my-use', companyId],
    queryFn: () => api<MyCompanyUse>('GET', at`/companies/${companyId}/me/insights`),
  })
  return <LoadState query={use}>{(data) => data && <Cards use={data} />}</LoadState>
}

function Cards({ use }: { use: MyCompanyUse }) {
  const { months, totals, byKind, requests, recent } = use
  return (
    <>
      {use.spentThisMonthCents > 0 ? <Pace use={use} /> : null}
      <Card style={styles.card}>
        <Heading>Your company spend</Heading>
        <MonthBars label="Your spend by month" months={months} />
        <View>
          <Row
            label="Last 90 days"
            value={joined(formatKes(totals.spent90dCents), countOf(totals.bookings90d, 'booking'))}
          />
          <Row label="Average a month" value={formatKes(totals.avgMonthCents)} />
          {totals.cancelled90d > 0 ? (
            <Row label="Cancelled" value={String(totals.cancelled90d)} />
          ) : null}
        </View>
      </Card>
      {byKind.length > 0 ? (
        <Card style={styles.card}>
          <Heading>What you book</Heading>
          <KindBars kinds={byKind} />
        </Card>
      ) : null}
      {requests.length > 0 ? (
        <Card>
          <Heading>Your approval requests</Heading>
          <Rows>
            {requests.map((request) => (
              <Request key={request.id} request={request} />
            ))}
          </Rows>
        </Card>
      ) : null}
      <Card>
        <Heading>Your latest on the company</Heading>
        {recent.length === 0 ? (
          <Text style={type.bodyS}>
            Nothing yet — choose the company under “Pay with” at checkout.
          </Text>
        ) : null}
        <Rows>
          {recent.map((item) => (
            <SpendItem
              key={`${item.type} ${item.id}`}
              item={item}
              onPress={item.type === 'booking' ? () => openBooking(item.id) : undefined}
            />
          ))}
        </Rows>
      </Card>
      <Text style={type.caption}>
        Over your limit? Send the booking for approval at checkout — once your company says yes,
        it’s paid automatically.
      </Text>
    </>
  )
}

function Pace({ use: { monthlyLimitCents: limit, pace } }: { use: MyCompanyUse }) {
  const { projectedCents, day, daysInMonth } = pace
  const isOver = limit !== null && projectedCents > limit
  const left = countOf(daysInMonth - day + 1, 'day')
  return (
    <Card style={[styles.card, isOver && styles.over]}>
      <Prose style={[type.title, isOver && styles.warning]}>
        {`${isOver ? '⚠️' : '📈'} On pace for ${formatKes(projectedCents)} this month`}
      </Prose>
      <Prose style={type.caption}>
        {limit === null
          ? `${left} to go this month.`
          : isOver
            ? `That’s over your ${formatKes(limit)} limit — ${left} to go. Over it, you can still send bookings for approval.`
            : `Within your ${formatKes(limit)} limit · ${left} to go.`}
      </Prose>
    </Card>
  )
}

const STATES: Record<MyCompanyRequest['status'], { word: string; color: string }> = {
  pending: { word: 'Waiting', color: colors.amber },
  funding: { word: 'Approved · paid on top-up', color: colors.good },
  approved: { word: 'Approved', color: colors.good },
  declined: { word: 'Declined', color: colors.error },
  expired: { word: 'Timed out', color: colors.muted },
  failed: { word: 'Couldn’t pay', color: colors.error },
}

function Request({ request }: { request: MyCompanyRequest }) {
  const { status, bookingId, listing, start, reason, decisionNote, amountCents } = request
  const state = STATES[status] ?? { word: status, color: colors.muted }
  return (
    <Pressable role="button" onPress={() => openBooking(bookingId)} style={styles.request}>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={type.title}>
          {listing ?? 'Booking'}
        </Text>
        <Prose style={type.caption}>
          {joined(
            start && formatDate(start),
            (COMPANY_APPROVAL_REASON_LABEL[reason] ?? reason).replace('their', 'your'),
            status === 'declined' && decisionNote && `“${decisionNote}”`,
          )}
        </Prose>
      </View>
      <View style={styles.answer}>
        <Prose style={type.label}>{formatKes(amountCents)}</Prose>
        <Text style={[styles.state, { color: state.color }]}>{state.word}</Text>
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  over: { backgroundColor: colors.amberTint },
  warning: { color: colors.amber },
  request: {
    flexDirection: 'row',
    gap: space.md,
    paddingVertical: space.md,
  },
  texts: { flex: 1, gap: 2 },
  answer: { maxWidth: '40%', alignItems: 'flex-end', gap: 2 },
  state: { ...type.caption, fontFamily: font.semibold, textAlign: 'right' },
})
