import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import type { BookingQuote, QuoteLine } from '@/core/api/records/quote'
import { weekdayOf } from '@/core/format/dates'
import { Choices } from '@/core/ui/Choices'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { companyRateQuery } from '@/entities/company/queries'
import { Approval, companyTerms, CostCentres } from '@/entities/payment/companyFields'
import { BudgetSwitch, planCovers } from '@/entities/payment/wellnessPlan'
import { RECURRING_MAX_WEEKS } from '@/rules'

import { chargedText } from './confirmWords'
import type { HourlyPayers } from './useHourlyPayers'

const REPEAT_WEEK_CHOICES = [1, 2, 4, 8, RECURRING_MAX_WEEKS]

type CompanyOptionsProps = {
  payers: HourlyPayers
  /** For one time. */
  quote: BookingQuote
  listingId: string
  start: string
}

/** What a company wants to know of a booking that it pays for, and how often to repeat it. */
export function CompanyOptions({ payers, quote, listingId, start }: CompanyOptionsProps) {
  const { company: row, kind, weeks, asWork, plansPay, choose, setWeeks } = payers
  const rate = useQuery({
    ...companyRateQuery(row?.company.id ?? '', listingId),
    enabled: row !== undefined,
  })
  if (!row) return null
  // Its people get the larger of the two, never both.
  const addsBps = Math.max(0, (rate.data?.discountBps ?? 0) - offAlreadyBps(quote))
  // Hours of several prices leave a fraction, which nobody is promised.
  const addsPercent = Math.floor(addsBps / 10) / 10
  const once = weeks === 1

  return (
    <>
      <Prose style={type.caption}>
        {addsPercent
          ? `🏷️ ${row.company.name} rate: ${addsPercent}% off the rental, back to the company wallet. `
          : null}
        {companyTerms(row)}
      </Prose>

      {once ? (
        <BudgetSwitch
          m={row}
          category={kind}
          asWork={asWork}
          onChange={(work) => choose({ asWork: work })}
          plansPay={plansPay}
        />
      ) : planCovers(row, kind, plansPay) ? (
        <Text style={type.caption}>
          Weekly repeats are work bookings (work budget)
          {row.role === 'booker'
            ? ' — ask your company’s admin or finance to book a repeat in a category your wellness plan covers.'
            : '.'}
        </Text>
      ) : null}

      <CostCentres payers={payers} />
      {once ? (
        <Approval
          payers={payers}
          amountCents={quote.totalChargedCents}
          example="e.g. Thursday 5-a-side for Sales"
        />
      ) : null}

      <View style={styles.group}>
        <Text style={type.caption}>REPEAT WEEKLY</Text>
        <Choices
          values={REPEAT_WEEK_CHOICES}
          labelOf={(count) => (count === 1 ? 'Just this once' : `${count} weeks`)}
          selected={weeks}
          onPick={setWeeks}
        />
        {once ? null : (
          <Prose style={type.caption}>
            {`Same time every ${weekdayOf(start)} for ${weeks} weeks — ${chargedText(payers)} in all, paid now. If any week is taken, nothing is booked and we say which.`}
          </Prose>
        )}
      </View>
    </>
  )
}

/** What an offer or cheaper hours take off the usual price. */
function offAlreadyBps({ offer, priceLines = [] }: BookingQuote): number {
  if (offer) return offer.percent * 100
  const sumOf = (bpsOf: (line: QuoteLine) => number) =>
    priceLines.reduce((sum, line) => sum + line.minutes * bpsOf(line), 0)
  const usual = sumOf(({ adjustBps }) => 10_000 + Math.max(0, adjustBps))
  return usual && (10_000 * sumOf(({ adjustBps }) => Math.max(0, -adjustBps))) / usual
}

const styles = StyleSheet.create({
  group: { gap: space.sm },
})
