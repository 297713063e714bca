import { router } from 'expo-router'

import type { BookingListItem } from '@/core/api/records/booking'
import { useT } from '@/core/i18n/language'
import { colors } from '@/core/ui/theme'
import { formatKes } from '@/rules'

import { AlertRow } from './AlertRow'

/** Whoever stayed too long can’t book again before it is paid: the way to do that. */
export function OvertimeAlert({ own }: { own: readonly BookingListItem[] }) {
  const t = useT()
  const owing = own.filter(({ overtimeOwed = 0 }) => overtimeOwed > 0)
  const [first] = owing
  if (!first) return null
  const owedCents = owing.reduce((sum, { overtimeOwed = 0 }) => sum + overtimeOwed, 0)
  return (
    <AlertRow
      title={`${t('Overtime to pay')} · ${formatKes(owedCents)}`}
      text={t('You can’t book again until it’s paid. Tap to pay by M-Pesa.')}
      look={{ color: colors.error, tint: colors.errorTint }}
      onPress={() => router.push({ pathname: '/booking/[id]', params: { id: first.id } })}
    />
  )
}
