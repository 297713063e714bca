import { StyleSheet, Text, View } from 'react-native'

import { Chip } from '@/core/ui/Chip'
import { space, type } from '@/core/ui/theme'
import {
  groupOf,
  policiesFor,
  POLICY_LABEL,
  POLICY_SUMMARY,
  type CancellationPolicy,
  type ListingCategory,
} from '@/rules'

type PolicyChoiceProps = {
  category: ListingCategory
  value: CancellationPolicy
  onChange: (policy: CancellationPolicy) => void
  /** Follows what the policy says. */
  note?: string
}

/** What renters get back when they cancel. */
export const PolicyChoice = ({ category, value, onChange, note }: PolicyChoiceProps) => (
  <View style={styles.choice}>
    <Text style={type.label}>Cancellation policy</Text>
    <View style={styles.chips}>
      {policiesFor(groupOf(category)).map((policy) => (
        <Chip
          key={policy}
          label={POLICY_LABEL[policy]}
          selected={policy === value}
          onPress={() => onChange(policy)}
        />
      ))}
    </View>
    <Text style={type.caption}>{[POLICY_SUMMARY[value], note].filter(Boolean).join(' ')}</Text>
  </View>
)

const styles = StyleSheet.create({
  choice: { gap: space.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: space.sm },
})
