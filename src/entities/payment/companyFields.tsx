import { StyleSheet, Text, View } from 'react-native'

import type { MyCompany } from '@/core/api/records/company'
import { formatKes } from '@/core/format'
import { Chip } from '@/core/ui/Chip'
import { Field } from '@/core/ui/Field'
import { colors, font, space, type } from '@/core/ui/theme'

/* On what terms a company pays for a booking, and what it wants to know. */

const NOTE_MAX = 280

/** "From the company wallet · KES 9,000 left this month. The receipt is made out to Acme." */
export function companyTerms({ company, bookingLimitCents, leftThisMonthCents }: MyCompany) {
  const terms = [
    'From the company wallet',
    bookingLimitCents !== null && `up to ${formatKes(bookingLimitCents)} a booking`,
    leftThisMonthCents !== null && `${formatKes(leftThisMonthCents)} left this month`,
  ]
  return `${terms.filter(Boolean).join(' · ')}. The receipt is made out to ${company.name}.`
}

type CostCentresProps = {
  company: MyCompany
  chosen?: string | null
  onChoose: (costCentre: string) => void
}

/** Nothing where the company has none. */
export function CostCentres({ company: { costCentres }, chosen, onChoose }: CostCentresProps) {
  if (costCentres.length === 0) return null
  return (
    <View style={styles.centres}>
      <Text style={styles.heading}>COST CENTRE *</Text>
      <View style={styles.chips}>
        {costCentres.map((centre) => (
          <Chip
            key={centre}
            label={centre}
            selected={centre === chosen}
            onPress={() => onChoose(centre)}
          />
        ))}
      </View>
    </View>
  )
}

/** Whether somebody in the company has to say yes first, as far as the app can tell. */
export const needsApproval = ({ approvalOverCents }: MyCompany, totalCents: number) =>
  approvalOverCents !== null && totalCents > approvalOverCents

type ApproverNoteProps = {
  company: MyCompany
  note: string
  onChange: (note: string) => void
  example: string
}

/** Tells that somebody has to say yes first, and takes a word to them. */
export function ApproverNote({ company, note, onChange, example }: ApproverNoteProps) {
  return (
    <View style={styles.approval}>
      <Text style={styles.warning}>
        {`Over ${formatKes(company.approvalOverCents ?? 0)}: your company approves it first — the slot is held for up to 2 hours.`}
      </Text>
      <Field
        label="Note for the approver (optional)"
        placeholder={example}
        maxLength={NOTE_MAX}
        value={note}
        onChangeText={onChange}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  centres: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
  heading: { ...type.caption, fontFamily: font.bold, color: colors.ink },
  // A field keeps a distance below it that the card has already.
  approval: { marginBottom: -space.lg },
  warning: { ...type.caption, color: colors.warning, marginBottom: space.md },
})
