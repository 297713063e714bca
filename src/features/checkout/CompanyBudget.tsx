import { StyleSheet, Text, View } from 'react-native'

import { inHours } from '@/core/format/figures'
import { Choices } from '@/core/ui/Choices'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { ApproverNote, companyTerms, CostCentres } from '@/entities/payment/companyFields'
import type { Payers } from '@/entities/payment/usePayers'
import { COMPANY_REQUEST_HOLD_MS, WELLNESS_KIND_LABEL, formatKes } from '@/rules'

import type { OverBudget, WhenOver } from './overBudget'

type CompanyBudgetProps = {
  payers: Payers
  over: OverBudget
  whenOver: WhenOver
  onChange: (whenOver: WhenOver) => void
}

/** Out of which budget a company pays, and what happens when that isn't enough. */
export function CompanyBudget({ payers, over, whenOver, onChange }: CompanyBudgetProps) {
  const { company: row, plan, cover, asWork, choose } = payers
  if (!row) return null
  const { name } = row.company
  const approval =
    row.role === 'booker'
      ? ` — your company’s admin / finance approves it first (emailed; held up to ${inHours(COMPANY_REQUEST_HOLD_MS)}).`
      : '.'
  return (
    <>
      {plan && !row.isDependant ? (
        <Choices
          values={[false, true]}
          labelOf={(work) => (work ? '🏢 Work booking' : '💚 From my wellness plan')}
          selected={asWork}
          onPick={(work) => choose({ asWork: work })}
        />
      ) : null}
      {asWork ? (
        <Text style={type.caption}>
          {`Team event or client meeting: paid from the work budget, not your allowance${approval}`}
        </Text>
      ) : null}
      {cover ? (
        <Prose style={type.caption}>
          {`💚 Covered by your ${row.wellness?.planName} plan · ${formatKes(cover.leftCents)} left for ${plainName(cover.kind)} this month`}
        </Prose>
      ) : null}
      <Prose style={type.caption}>
        {companyTerms(row, { from: 'From the company', left: 'left for you this month' })}
      </Prose>
      <CostCentres payers={payers} />

      {over.coPayCents !== null && cover ? (
        <View style={styles.over}>
          <Prose style={type.caption}>
            {`OVER YOUR ALLOWANCE BY ${formatKes(over.coPayCents)}`}
          </Prose>
          <Choices
            values={['copay', 'approval'] as const}
            labelOf={(way) =>
              way === 'copay'
                ? `📱 Pay ${formatKes(over.coPayCents ?? 0)} by M-Pesa`
                : '✋ Send for approval'
            }
            selected={whenOver}
            onPick={onChange}
          />
          <Prose style={type.caption}>
            {whenOver === 'copay'
              ? `${name} pays ${formatKes(cover.leftCents)} from your plan; you pay the rest on an M-Pesa prompt.`
              : `Your company’s admin / finance is emailed; once they say yes it’s paid automatically. Held for up to ${inHours(COMPANY_REQUEST_HOLD_MS)}.`}
          </Prose>
        </View>
      ) : over.reason ? (
        <ApproverNote
          payers={payers}
          warning={`${reasonText(over.reason, payers)}: it goes to your company’s admin / finance to approve — they’re emailed, and once they say yes it’s paid automatically. Held for up to ${inHours(COMPANY_REQUEST_HOLD_MS)}.`}
          example="e.g. Site visit to Nakuru"
        />
      ) : null}
    </>
  )
}

/** "🏋️ Gyms & pools" is "gyms & pools" within a sentence. */
const plainName = (kind: keyof typeof WELLNESS_KIND_LABEL) =>
  (WELLNESS_KIND_LABEL[kind] ?? kind).replace(/^\S+ /, '').toLowerCase()

const reasonText = (reason: NonNullable<OverBudget['reason']>, { company }: Payers) =>
  ({
    allowance: 'Over your wellness allowance',
    limit: 'Over your limit',
    amount: `Over ${formatKes(company?.approvalOverCents ?? 0)}`,
    work: 'Work booking',
  })[reason] ?? 'Needs approval'

const styles = StyleSheet.create({
  over: { gap: space.sm },
})
