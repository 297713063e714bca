import { StyleSheet, Text } from 'react-native'

import type { Listing } from '@/core/api/records/listing'
import { useT } from '@/core/i18n/language'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Notice } from '@/core/ui/Notice'
import { space, type } from '@/core/ui/theme'
import { POLICY_LABEL, POLICY_SUMMARY } from '@/rules'

/* Cards that several kinds of places have on their pages. */

type OwnPlaceProps = {
  /** An emoji. */
  icon: string
  title: string
  text: string
  /** Leads to where the place is looked after. */
  button: string
  onPress: () => void
}

/** In place of the booking, for whoever looks at their own place. */
export function OwnPlace({ icon, title, text, button, onPress }: OwnPlaceProps) {
  const t = useT()
  return (
    <Notice tone="forest" title={`${icon} ${t(title)}`} text={t(text)}>
      <Button variant="secondary" title={t(button)} onPress={onPress} />
    </Notice>
  )
}

/** What comes back when somebody cancels. */
export function CancellationTerms({ policy }: { policy?: Listing['cancellationPolicy'] }) {
  if (!policy) return null
  return (
    <Card style={styles.card}>
      <Caption>{`CANCELLATION · ${POLICY_LABEL[policy].toUpperCase()}`}</Caption>
      <Text style={type.bodyS}>{POLICY_SUMMARY[policy]}</Text>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
})
