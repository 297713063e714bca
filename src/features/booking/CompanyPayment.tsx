/*
 * Shows a company's payment terms for one booking and collects the budget, cost centre and
 * approver's note. What is picked or typed goes through `choice.change` and comes back in
 * `choice.wish`, so nothing is stored here. The approval threshold is judged by `needsApproval`
 * from the company options, which keeps both forms in agreement on when a note is asked for.
 */
import { StyleSheet, Text, View } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { formatKes } from '@/core/format'
import { Chip } from '@/core/ui/Chip'
import { Field } from '@/core/ui/Field'
import { colors, font, space, type } from '@/core/ui/theme'

import { needsApproval } from './CompanyOptions'
import type { PayChoice } from './usePayChoice'
import { BudgetSwitch } from './wellnessPlan'

/**
 * `CompanyOptions` has its own constant for the same note, so a new length has to be set in both.
 */
const NOTE_MAX = 280

type CompanyPaymentProps = { company: MyCompany; choice: PayChoice; totalCents: number }

/** On what terms the chosen company pays, and what it wants to know. */
export function CompanyPayment({ company: row, choice, totalCents }: CompanyPaymentProps) {
  const { bookingLimitCents, leftThisMonthCents, approvalOverCents, costCentres } = row
  const { wish, change, category, plansPay } = choice
  // A limit of null leaves `false` in the list, which `filter(Boolean)` drops before the join, so
  // no stray separator appears. With no booking limit and 250000 cents left, two parts remain with
  // one dot between them. A limit of 0 is still shown, since its text isn't empty.
  const terms = [
    'From the company wallet',
    bookingLimitCents !== null && `up to ${formatKes(bookingLimitCents)} a booking`,
    leftThisMonthCents !== null && `${formatKes(leftThisMonthCents)} left this month`,
  ]
  // `needsApproval` is true only when the threshold isn't null, so the `?? 0` in the warning is
  // there for the type checker and never supplies the amount.
  return (
    <>
      <Text style={type.caption}>
        {`${terms.filter(Boolean).join(' · ')}. The receipt is made out to ${row.company.name}.`}
      </Text>
      <BudgetSwitch
        m={row}
        category={category}
        asWork={wish.asWork}
        onChange={(asWork) => change({ asWork })}
        plansPay={plansPay}
      />
      {costCentres.length > 0 ? (
        <View style={styles.group}>
          <Text style={styles.heading}>COST CENTRE *</Text>
          <View style={styles.chips}>
            {costCentres.map((centre) => (
              <Chip
                key={centre}
                label={centre}
                selected={centre === wish.costCentre}
                onPress={() => change({ costCentre: centre })}
              />
            ))}
          </View>
        </View>
      ) : null}
      {needsApproval(row, totalCents) ? (
        <View style={styles.approval}>
          <Text style={styles.warning}>
            {`Over ${formatKes(approvalOverCents ?? 0)}: your company approves it first — the slot is held for up to 2 hours.`}
          </Text>
          <Field
            label="Note for the approver (optional)"
            placeholder="e.g. Offsite for the Sales team"
            maxLength={NOTE_MAX}
            value={wish.note}
            onChangeText={(note) => change({ note })}
          />
        </View>
      ) : null}
    </>
  )
}

const styles = StyleSheet.create({
  group: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  heading: { ...type.caption, fontFamily: font.bold, color: colors.ink },
  // A field keeps a distance below it that the card has already.
  approval: { marginBottom: -space.lg },
  warning: { ...type.caption, color: colors.warning, marginBottom: space.md },
})
