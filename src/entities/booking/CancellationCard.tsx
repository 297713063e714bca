import { StyleSheet, Text } from 'react-native'

import type { Quote } from '@/core/api/records/quote'
import { formatDate, formatTime } from '@/core/format/dates'
import { joined, unbroken } from '@/core/format/lines'
import { useT } from '@/core/i18n/language'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Prose } from '@/core/ui/Prose'
import { font, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { POLICY_LABEL, POLICY_SUMMARY, type CancellationPolicy } from '@/rules'

const CLOCK_MS = 60_000

type CancellationCardProps = {
  /** Those of a place, a price or a booking. */
  terms: { cancellationPolicy?: CancellationPolicy | null } & Partial<
    Pick<Quote, 'cancellationSummary' | 'freeCancellationUntil'>
  >
  title?: string
  /** Shown until then. */
  freeText?: `${string}{when}${string}`
  /** What isn't given back in any case. */
  kept?: string
}

/** What comes back when somebody cancels; nothing where the server doesn't say. */
export function CancellationCard({
  terms: { cancellationPolicy: policy, cancellationSummary, freeCancellationUntil: freeUntil },
  title = joined('CANCELLATION', policy && POLICY_LABEL[policy]).toUpperCase(),
  freeText = 'Full refund until {when}',
  kept,
}: CancellationCardProps) {
  const t = useT()
  const now = useNow(CLOCK_MS)
  const summary = cancellationSummary ?? (policy && POLICY_SUMMARY[policy])
  if (!summary) return null
  return (
    <Card style={styles.card}>
      <Caption>{title}</Caption>
      {freeUntil && Date.parse(freeUntil) > now ? (
        <Text style={styles.free}>
          {t(freeText, { when: unbroken(`${formatDate(freeUntil)} ${formatTime(freeUntil)}`) })}
        </Text>
      ) : null}
      <Prose style={type.bodyS}>{summary}</Prose>
      {kept ? <Prose style={type.caption}>{kept}</Prose> : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.xs },
  free: { ...type.body, fontFamily: font.semibold },
})
