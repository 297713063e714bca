/*
 * Draws the company-wallet part of a booking form: the terms, the budget, the cost centre, a note
 * for the approver and the weekly repeat. It keeps no state of its own. Choices are read from
 * `payWith` and written back through its `change`, and the next render shows them. The number of
 * weeks steers the layout: a one-off booking can get the budget switch and the approval note,
 * while a repeat gets the price of the whole series instead.
 */
import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { formatKes } from '@/core/format'
import { Chip } from '@/core/ui/Chip'
import { Field } from '@/core/ui/Field'
import { colors, font, space, type } from '@/core/ui/theme'
import { HOUR_MS, RECURRING_MAX_WEEKS, type ListingCategory } from '@/rules'

import { companyRateQuery } from './queries'
import type { PayWith } from './usePayWith'
import { BudgetSwitch, planCovers } from './wellnessPlan'

/**
 * 1 means a one-off booking, which the component tests with `weeks === 1`. The counts are also the
 * React keys of the chips, so they have to differ from one another.
 */
const REPEAT_WEEK_CHOICES = [1, 2, 4, 8, RECURRING_MAX_WEEKS]
const NOTE_MAX = 280

/**
 * Sunday has to come first, because `getUTCDay` counts from 0 for Sunday.
 */
const WEEKDAYS = 'Sunday Monday Tuesday Wednesday Thursday Friday Saturday'.split(' ')
/**
 * Nairobi is three hours ahead of UTC all year, so the time is moved by that much and then read as
 * UTC, whatever zone the phone is in. Friday 22:30 UTC becomes Saturday 01:30, and the answer is
 * Saturday.
 */
const weekdayInNairobi = (at: string) =>
  WEEKDAYS[new Date(Date.parse(at) + 3 * HOUR_MS).getUTCDay()]

type CompanyOptionsProps = {
  company: MyCompany
  payWith: PayWith
  /**
   * The price of a single week: with 150000 and 4 weeks, the repeat text shows 600000 cents in
   * all.
   */
  totalCents: number
  listingId: string
  category?: ListingCategory
  start: string
}

/** Whether somebody in the company has to say yes first, as far as the app can tell. */
export const needsApproval = ({ approvalOverCents }: MyCompany, totalCents: number) =>
  approvalOverCents !== null && totalCents > approvalOverCents

/** What a company wants to know of a booking that it pays for, and how often to repeat it. */
export function CompanyOptions(props: CompanyOptionsProps) {
  const { company: row, payWith, totalCents, listingId, category, start } = props
  const { name, id } = row.company
  const { weeks, costCentre, asWork, note, plansPay, change } = payWith
  const once = weeks === 1
  // Undefined until the answer is there, and the rate line stays away then, as it does for a rate
  // of 0. The rate is in hundredths of a percent: 750 is shown as 7.5%.
  const discountBps = useQuery(companyRateQuery(id, listingId)).data?.discountBps
  // Tested against one week's price, and only for a one-off booking, because the weekly request in
  // `useConfirm` carries no note. The threshold itself still passes: over 500000, a total of
  // 500000 needs no approval and 500001 does.
  const approval = once && needsApproval(row, totalCents)

  // Limits are compared with null rather than tested for truth, so that a wallet with 0 left this
  // month still says so.
  return (
    <>
      <Text style={type.caption}>
        {discountBps
          ? `🏷️ ${name} rate: ${discountBps / 100}% off the rental, back to the company wallet. `
          : null}
        From the company wallet
        {row.bookingLimitCents === null
          ? null
          : ` · up to ${formatKes(row.bookingLimitCents)} a booking`}
        {row.leftThisMonthCents === null
          ? null
          : ` · ${formatKes(row.leftThisMonthCents)} left this month`}
        {`. The receipt is made out to ${name}.`}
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

      {row.costCentres.length > 0 ? (
        <View style={styles.group}>
          <Text style={styles.heading}>COST CENTRE *</Text>
          <View style={styles.chips}>
            {row.costCentres.map((centre) => (
              <Chip
                key={centre}
                label={centre}
                selected={centre === costCentre}
                onPress={() => change({ costCentre: centre })}
              />
            ))}
          </View>
        </View>
      ) : null}

      {approval ? (
        <View>
          <Text style={styles.warning}>
            {`Over ${formatKes(row.approvalOverCents ?? 0)}: your company approves it first — the slot is held for up to 2 hours.`}
          </Text>
          <Field
            label="Note for the approver (optional)"
            placeholder="e.g. Thursday 5-a-side for Sales"
            maxLength={NOTE_MAX}
            value={note}
            onChangeText={(text) => change({ note: text })}
            style={styles.note}
          />
        </View>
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
  heading: { ...type.caption, fontFamily: font.bold, color: colors.ink },
  warning: { ...type.caption, color: colors.warning, marginBottom: space.md },
  note: { marginBottom: -space.md },
})
