import { StyleSheet, View } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { inHours } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Choices } from '@/core/ui/Choices'
import { Field } from '@/core/ui/Field'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { COMPANY_REQUEST_HOLD_MS, formatKes } from '@/rules'

import { approvalReason } from './approval'
import type { Payers } from './usePayers'

/* On what terms a company pays for a booking, and what it wants to know. */

const NOTE_MAX = 280

/** "From the company wallet · KES 9,000 left this month. The receipt is made out to Acme." */
export function companyTerms(
  { company, bookingLimitCents, leftThisMonthCents }: MyCompany,
  words = { from: 'From the company wallet', left: 'left this month' },
) {
  const terms = [
    words.from,
    bookingLimitCents !== null && `up to ${formatKes(bookingLimitCents)} a booking`,
    leftThisMonthCents !== null && `${formatKes(leftThisMonthCents)} ${words.left}`,
  ]
  return `${joined(...terms)}. The receipt is made out to ${company.name}.`
}

/** Nothing where the company has none. */
export function CostCentres({ payers }: { payers: Payers }) {
  const { company, costCentre, choose } = payers
  if (!company?.costCentres.length) return null
  return (
    <Choices
      label="COST CENTRE *"
      values={company.costCentres}
      labelOf={(centre) => centre}
      selected={costCentre}
      onPick={(centre) => choose({ costCentre: centre })}
    />
  )
}

type ApproverNoteProps = {
  payers: Payers
  /** Why somebody has to say yes first. */
  warning: string | null
  example: string
}

/** Takes a word to whoever has to say yes first. */
export function ApproverNote({ payers, warning, example }: ApproverNoteProps) {
  return (
    <View>
      {warning ? <Prose style={styles.warning}>{warning}</Prose> : null}
      <Field
        label="Note for the approver (optional)"
        placeholder={example}
        maxLength={NOTE_MAX}
        value={payers.note}
        onChangeText={(note) => payers.choose({ note })}
      />
    </View>
  )
}

type ApprovalProps = { payers: Payers; amountCents: number; example: string }

/** The same, where it is needed: nothing when the company pays at once. */
export function Approval({ payers, amountCents, example }: ApprovalProps) {
  const reason = approvalReason(payers, amountCents)
  if (!reason) return null
  const limit = formatKes(payers.company?.approvalOverCents ?? 0)
  const warning =
    reason === 'amount'
      ? `Over ${limit}: your company approves it first — the slot is held for up to ${inHours(COMPANY_REQUEST_HOLD_MS)}.`
      : null
  return <ApproverNote payers={payers} warning={warning} example={example} />
}

const styles = StyleSheet.create({
  warning: { ...type.caption, color: colors.amber, marginBottom: space.md },
})
