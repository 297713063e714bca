import { StyleSheet, Text, View } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { shortHours } from '@/core/format/figures'
import { Card } from '@/core/ui/Card'
import { Chip } from '@/core/ui/Chip'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { STAY_ACCESS_REVEAL_MS } from '@/rules'

type Rules = NonNullable<Listing['stay']>['houseRules']

type HouseRulesProps = { rules: Rules; agreed: boolean; onChange: (agreed: boolean) => void }

/** What the host asks of guests, and the guest's word on it. */
export const HouseRules = ({ rules, agreed, onChange }: HouseRulesProps) => (
  <Card style={styles.card}>
    <Heading>House rules</Heading>
    <Text style={type.body}>{rulesText(rules)}</Text>
    <Prose style={type.caption}>
      {`The address, access details and who to call show in your booking ${shortHours(STAY_ACCESS_REVEAL_MS)} before check-in.`}
    </Prose>
    <View style={styles.agree}>
      <Chip
        label={agreed ? '✓ I agree to the house rules' : 'I agree to the house rules'}
        selected={agreed}
        onPress={() => onChange(!agreed)}
      />
    </View>
  </Card>
)

/** "No pets · No smoking. Shoes off inside." */
function rulesText({ parties, pets, smoking, notes }: Rules): string {
  const forbidden = [
    !parties && 'No parties or events',
    !pets && 'No pets',
    !smoking && 'No smoking',
  ].filter(Boolean)
  const rules = forbidden.join(' · ') || 'No special rules'
  return notes ? `${rules}. ${notes}` : rules
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  agree: { flexDirection: 'row', marginTop: space.xs },
})
