/*
 * Lets the reader pick one of the latest three months and shows the company's statement for it:
 * the balances, what moved between them, and sums by person, cost centre and department. Statement
 * keeps the chosen month and loads its figures, and Month lays them out once they are there. The
 * sums come ready from the server; nothing is added up here, only formatted or left out where it
 * has nothing to tell.
 */
import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { api, at } from '@/core/api/client'
import type { CompanyStatement } from '@/core/api/records/companyFigures'
import { latestMonths, longMonth } from '@/core/months'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { Divider } from '@/core/ui/Divider'
import { LoadState } from '@/core/ui/LoadState'
import { Row } from '@/core/ui/Row'
import { space, type } from '@/core/ui/theme'
import { useToday } from '@/core/ui/useNow'
import { formatKes } from '@/rules'

import type { PanelProps } from '../overview/panel'

/** What the company had, got and spent in a month, and on whom. */
export function Statement({ company: { id } }: PanelProps) {
  const months = latestMonths(3, useToday())
  // The state takes its start from the first render only, so when the day changes the list of
  // months may move on while the choice stays. The default keeps month a string where the list has
  // no first entry.
  const [month = '', setMonth] = useState(months[0])
  // The month is part of the key, so each month is cached by itself, and picking another one loads
  // it without replacing the figures of the last.
  const statement = useQuery({
    queryKey: ['company-statement', id, month],
    queryFn: () => api<CompanyStatement>('GET', at`/companies/${id}/statement${{ month }}`),
  })
  return (
    <View style={styles.sections}>
      <Choices values={months} labelOf={longMonth} selected={month} onPick={setMonth} />
      <LoadState query={statement}>{(data) => data && <Month statement={data} />}</LoadState>
    </View>
  )
}

/**
 * The signs of the fixed rows are written into the text, so their amounts are expected without
 * one. Only otherCents can go either way: −50000 gives a minus and then formatKes(50000), where
 * Math.abs keeps a second minus out.
 */
function Month({ statement }: { statement: CompanyStatement }) {
  const { openingCents, closingCents, totals, byEmployee, byCostCentre, byDepartment } = statement
  // Where the totals have no otherCents it counts as zero, and a zero hides its row.
  const { toppedUpCents, spentCents, refundedCents, discountCents, otherCents = 0 } = totals
  // A lone "None" group would only repeat the total, so it stays hidden, as does an empty list. A
  // single real centre is enough to show the section, and so are two groups of which one is
  // "None".
  const hasCentres =
    byCostCentre.length > 1 || byCostCentre.some((one) => one.costCentre !== 'None')
  return (
    <>
      <Card>
        <Row label="Opening balance" value={formatKes(openingCents)} />
        <Row label="Topped up" value={`+ ${formatKes(toppedUpCents)}`} />
        <Row label="Spent on bookings" value={`− ${formatKes(spentCents)}`} />
        {refundedCents ? (
          <Row label="Refunds & deposits back" value={`+ ${formatKes(refundedCents)}`} />
        ) : null}
        {discountCents ? (
          <Row label="Business discount" value={`+ ${formatKes(discountCents)}`} />
        ) : null}
        {otherCents ? (
          <Row
            label="Invoices, fees and money sent back"
            value={`${otherCents < 0 ? '−' : '+'} ${formatKes(Math.abs(otherCents))}`}
          />
        ) : null}
        <Divider />
        <Row label="Closing balance" value={formatKes(closingCents)} strong />
      </Card>
      {byEmployee.length > 0 ? (
        <Sums
          caption="BY PERSON"
          sums={byEmployee.map(({ employee, department, bookings, netCents }) => ({
            name: `${employee}${department ? ` · ${department}` : ''} (${bookings})`,
            netCents,
          }))}
        />
      ) : (
        <Text style={type.body}>No company bookings this month.</Text>
      )}
      {hasCentres ? (
        <Sums
          caption="BY COST CENTRE"
          sums={byCostCentre.map(({ costCentre, netCents }) => ({ name: costCentre, netCents }))}
        />
      ) : null}
      {byDepartment.length > 1 ? (
        <Sums
          caption="BY DEPARTMENT"
          sums={byDepartment.map(({ department, netCents }) => ({ name: department, netCents }))}
        />
      ) : null}
      <Text style={type.caption}>
        Every booking also has its own receipt, made out to the company.
      </Text>
    </>
  )
}

type SumsProps = { caption: string; sums: readonly { name: string; netCents: number }[] }

/**
 * The index is part of the key because two rows can have the same name, such as two people alike
 * in name, department and number of bookings, and React needs keys that differ among siblings.
 */
const Sums = ({ caption, sums }: SumsProps) => (
  <Card>
    <Caption>{caption}</Caption>
    {sums.map(({ name, netCents }, index) => (
      <Row key={`${name}${index}`} label={name} value={formatKes(netCents)} />
    ))}
  </Card>
)

const styles = StyleSheet.create({ sections: { gap: space.lg } })
