import { StyleSheet } from 'react-native'

import { useT } from '@/core/i18n/language'
import { Prose } from '@/core/ui/Prose'
import { colors, type } from '@/core/ui/theme'
import { formatKes } from '@/rules'

/** Booking credit that a quote has taken off already. */
export function CreditNote({ cents }: { cents?: number }) {
  const t = useT()
  if (!cents) return null
  const note = t('{amount} booking credit applied (off ZUVO’s fee)', { amount: formatKes(cents) })
  return <Prose style={styles.note}>{`🎁 ${note}`}</Prose>
}

const styles = StyleSheet.create({ note: { ...type.caption, color: colors.good } })
