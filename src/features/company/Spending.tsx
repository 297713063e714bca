import { StyleSheet, Text, View } from 'react-native'

import type { CompanySpendEntry, SpendByKind } from '@/core/api/records/companyFigures'
import { formatDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { BarList } from '@/core/ui/BarList'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { COMPANY_SPEND_KIND_LABEL, formatKes } from '@/rules'

/* What a company's money went on, as its insights, a person's page and their own cards show it. */

const KINDS: Partial<Record<string, string>> = {
  ...COMPANY_SPEND_KIND_LABEL,
  wellness: '💚 Wellness plan',
}
const kindLabel = (kind: string) => KINDS[kind] ?? kind

export const KindBars = ({ kinds }: { kinds: readonly SpendByKind[] }) => (
  <BarList
    bars={kinds.map(({ kind, count, cents }) => ({
      key: kind,
      cents,
      label: `${kindLabel(kind)} · ${count}`,
    }))}
  />
)

const STATES: Partial<Record<string, string>> = {
  confirmed: 'Booked',
  active: 'On now',
  completed: 'Done',
  checked_in: 'Checked in',
  expired: 'Ended',
}

type SpendItemProps = {
  item: CompanySpendEntry
  /** Tells how each one stands, and not only which ones were cancelled. */
  withState?: boolean
  onPress?: () => void
}

/** One of the latest things that the company paid for. */
export function SpendItem({ item, withState = false, onPress }: SpendItemProps) {
  const { title, who, at, kind, onInvoice, status, amountCents } = item
  const isCancelled = /^(cancelled|refunded$)/.test(status)
  const row = (
    <>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={type.title}>
          {title}
        </Text>
        <Prose style={type.caption}>
          {joined(
            who,
            formatDate(at),
            kindLabel(kind),
            onInvoice && 'on invoice',
            isCancelled ? 'cancelled' : withState && STATES[status],
          )}
        </Prose>
      </View>
      <Prose style={type.label}>{formatKes(amountCents)}</Prose>
    </>
  )
  return onPress ? (
    <Pressable role="button" onPress={onPress} style={styles.item}>
      {row}
    </Pressable>
  ) : (
    <View style={styles.item}>{row}</View>
  )
}

const styles = StyleSheet.create({
  item: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: space.md,
    paddingVertical: space.md,
  },
  texts: { flex: 1, gap: 2 },
})
