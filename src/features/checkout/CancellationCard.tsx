import { StyleSheet, Text } from 'react-native'

import type { Quote } from '@/core/api/records/quote'
import { formatDate, formatTime } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { Card } from '@/core/ui/Card'
import { font, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { POLICY_LABEL } from '@/rules'

const CLOCK_MS = 60_000

/** "CANCELLATION · MODERATE", as all reviews say it but the one of hours and days. */
export const policyTitle = ({ cancellationPolicy: policy }: Quote) =>
  policy ? `CANCELLATION · ${POLICY_LABEL[policy].toUpperCase()}` : 'CANCELLATION'

type CancellationCardProps = {
  quote: Quote
  /** With the name of the policy. */
  title: string
  /** With "{when}" in it. Shown until then. */
  freeText: string
  /** What isn't given back in any case. */
  kept?: string
}

/** What comes back when somebody cancels; nothing where the price doesn't say. */
export function CancellationCard({ quote, title, freeText, kept }: CancellationCardProps) {
  const t = useT()
  const now = useNow(CLOCK_MS)
  const { cancellationSummary: summary, freeCancellationUntil: freeUntil } = quote
  if (!summary) return null
  return (
    <Card style={styles.card}>
      <Text style={type.caption}>{title}</Text>
      {freeUntil && Date.parse(freeUntil) > now ? (
        <Text style={styles.free}>
          {t(freeText, { when: `${formatDate(freeUntil)} ${formatTime(freeUntil)}` })}
        </Text>
      ) : null}
      <Text style={type.bodyS}>{summary}</Text>
      {kept ? <Text style={type.caption}>{kept}</Text> : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.xs },
  free: { ...type.body, fontFamily: font.semibold },
})
