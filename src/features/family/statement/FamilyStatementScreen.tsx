import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import type { FamilyStatement } from '@/core/api/records/family'
import { formatDate } from '@/core/format/dates'
import { latestMonths, longMonth } from '@/core/months'
import { useReloadOnFocus } from '@/core/nav/useReloadOnFocus'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'
import { formatKes } from '@/rules'

import { statementQuery } from '../queries'
import { backCents } from '../words'

type Person = FamilyStatement['people'][number]

/** What was paid for the family in a month, by person. */
export function FamilyStatementScreen() {
  const months = latestMonths(3, useToday())
  const [month, setMonth] = useState(months[0] ?? '')
  const statement = useQuery(statementQuery(month))
  useReloadOnFocus(statement)
  return (
    <Screen edges={['bottom']} background={colors.page} onRefresh={statement.refetch}>
      <View style={styles.page}>
        <Choices
          values={months}
          labelOf={(key) => (key === months[0] ? 'This month' : longMonth(key))}
          selected={month}
          onPick={setMonth}
        />
        <LoadState query={statement}>
          {({ month: shown, total_cents, people }) => (
            <>
              <View>
                <Heading size="h1">{`${formatKes(total_cents)} paid`}</Heading>
                <Text style={type.caption}>
                  {`${longMonth(shown)}, after refunds and teammates’ shares.`}
                </Text>
              </View>
              {people.map((person) => (
                <PersonCard key={person.id} person={person} />
              ))}
              {people.length === 0 ? (
                <Text style={type.body}>Nothing paid for your family that month.</Text>
              ) : null}
            </>
          )}
        </LoadState>
      </View>
    </Screen>
  )
}

function PersonCard({
  person: { name, net_cents, monthly_limit_cents, items },
}: {
  person: Person
}) {
  const limit = monthly_limit_cents === null ? '' : ` of ${formatKes(monthly_limit_cents)}`
  return (
    <Card style={styles.card}>
      <Heading>{`${name} · ${formatKes(net_cents)}${limit}`}</Heading>
      {items.map((item) => {
        const back = backCents(item)
        return (
          <Prose key={`${item.kind} ${item.id}`} style={type.bodyS}>
            {`${formatDate(item.paid_at)} · ${item.title} · ${formatKes(item.amount_cents)}`}
            {back === 0 ? '' : ` (−${formatKes(back)} back)`}
          </Prose>
        )
      })}
    </Card>
  )
}

const styles = StyleSheet.create({ page: { gap: space.lg }, card: { gap: space.sm } })
