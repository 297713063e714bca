import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { weekdayOf, withWholeAmounts } from '@/core/format'
import { Choices } from '@/core/ui/Choices'
import { space, type } from '@/core/ui/theme'
import { companyRateQuery } from '@/entities/company/queries'
import { Approval, companyTerms, CostCentres } from '@/entities/payment/companyFields'
import { BudgetSwitch, planCovers } from '@/entities/payment/wellnessPlan'
import { companyRateAfterOffer, RECURRING_MAX_WEEKS } from '@/rules'

import { chargedText } from './confirmWords'
import type { HourlyPayers } from './useHourlyPayers'

const REPEAT_WEEK_CHOICES = [1, 2, 4, 8, RECURRING_MAX_WEEKS]

type CompanyOptionsProps = {
  payers: HourlyPayers
  /** For one time. */
  amountCents: number
  listingId: string
  start: string
  /** What the owner's offer takes off already. */
  offerPercent?: number
}

/** What a company wants to know of a booking that it pays for, and how often to repeat it. */
export function CompanyOptions({
  payers,
  amountCents,
  listingId,
  start,
  offerPercent = 0,
}: CompanyOptionsProps) {
  const { company: row, kind, weeks, asWork, plansPay, choose, setWeeks } = payers
  const rate = useQuery({
    ...companyRateQuery(row?.company.id ?? '', listingId),
    enabled: row !== undefined,
  })
  if (!row) return null
  // Its people get the larger of the two, never both.
  const discountBps = companyRateAfterOffer(rate.data?.discountBps ?? 0, offerPercent * 100)
  const once = weeks === 1

  return (
    <>
      <Text style={type.caption}>
        {discountBps
          ? `🏷️ ${row.company.name} rate: ${discountBps / 100}% off the rental, back to the company wallet. `
          : null}
        {companyTerms(row)}
      </Text>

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
          amountCents={amountCents}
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
          <Text style={type.caption}>
            {withWholeAmounts(
              `Same time every ${weekdayOf(start)} for ${weeks} weeks — ${chargedText(payers)} in all, paid now. If any week is taken, nothing is booked and we say which.`,
            )}
          </Text>
        )}
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  group: { gap: space.sm },
})
