import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { formatKes } from '@/core/format'
import { Chip } from '@/core/ui/Chip'
import { space, type } from '@/core/ui/theme'
import { companyRateQuery } from '@/entities/company/queries'
import {
  ApproverNote,
  companyTerms,
  CostCentres,
  needsApproval,
} from '@/entities/payment/companyFields'
import { BudgetSwitch, planCovers } from '@/entities/payment/wellnessPlan'
import { HOUR_MS, RECURRING_MAX_WEEKS, type ListingCategory } from '@/rules'

import type { PayWith } from './usePayWith'

const REPEAT_WEEK_CHOICES = [1, 2, 4, 8, RECURRING_MAX_WEEKS]

const WEEKDAYS = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ')
const weekdayInNairobi = (at: string) =>
  WEEKDAYS[new Date(Date.parse(at) + 3 * HOUR_MS).getUTCDay()]

type CompanyOptionsProps = {
  company: MyCompany
  payWith: PayWith
  totalCents: number
  listingId: string
  category?: ListingCategory
  start: string
}

/** What a company wants to know of a booking that it pays for, and how often to repeat it. */
export function CompanyOptions(props: CompanyOptionsProps) {
  const { company: row, payWith, totalCents, listingId, category, start } = props
  const { name, id } = row.company
  const { weeks, costCentre, asWork, note, plansPay, change } = payWith
  const once = weeks === 1
  const discountBps = useQuery(companyRateQuery(id, listingId)).data?.discountBps
  const approval = once && needsApproval(row, totalCents)

  return (
    <>
      <Text style={type.caption}>
        {discountBps
          ? `🏷️ ${name} rate: ${discountBps / 100}% off the rental, back to the company wallet. `
          : null}
        {companyTerms(row)}
      </Text>

      {once ? (
        <BudgetSwitch
          m={row}
          category={category}
          asWork={asWork}
          onChange={(work) => change({ asWork: work })}
          plansPay={plansPay}
        />
      ) : planCovers(row, category, plansPay) ? (
        <Text style={type.caption}>
          Weekly repeats are work bookings (work budget)
          {row.role === 'booker'
            ? ' — ask your company’s admin or finance to book a repeat in a category your wellness plan covers.'
            : '.'}
        </Text>
      ) : null}

      <CostCentres
        company={row}
        chosen={costCentre}
        onChoose={(centre) => change({ costCentre: centre })}
      />
      {approval ? (
        <ApproverNote
          company={row}
          note={note}
          onChange={(text) => change({ note: text })}
          example="e.g. Thursday 5-a-side for Sales"
        />
      ) : null}

      <View style={styles.group}>
        <Text style={type.caption}>REPEAT WEEKLY</Text>
        <View style={styles.chips}>
          {REPEAT_WEEK_CHOICES.map((count) => (
            <Chip
              key={count}
              label={count === 1 ? 'Just this once' : `${count} weeks`}
              selected={count === weeks}
              onPress={() => change({ weeks: count })}
            />
          ))}
        </View>
        {once ? null : (
          <Text style={type.caption}>
            {`Same time every ${weekdayInNairobi(start)} for ${weeks} weeks — ${formatKes(totalCents * weeks)} in all, paid now. If any week is taken, nothing is booked and we say which.`}
          </Text>
        )}
      </View>
    </>
  )
}

const styles = StyleSheet.create({
  group: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
