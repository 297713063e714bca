import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { BookingListItem } from '@/core/api/records/booking'
import { formatKes } from '@/core/format'
import { useT } from '@/core/i18n/language'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space, type } from '@/core/ui/theme'

/** Whoever stayed too long can’t book again before it is paid: the way to do that. */
export function OvertimeAlert({ own }: { own: readonly BookingListItem[] }) {
  const t = useT()
  const owing = own.filter(({ overtimeOwed = 0 }) => overtimeOwed > 0)
  const [first] = owing
  if (!first) return null
  const owedCents = owing.reduce((sum, { overtimeOwed = 0 }) => sum + overtimeOwed, 0)
  return (
    <Pressable
      role="button"
      onPress={() => router.push({ pathname: '/booking/[id]', params: { id: first.id } })}
      style={({ pressed }) => [styles.alert, pressed && styles.pressed]}
    >
      <View style={styles.texts}>
        <Text style={styles.title}>{`${t('Overtime to pay')} · ${formatKes(owedCents)}`}</Text>
        <Text style={styles.body}>
          {t('You can’t book again until it’s paid. Tap to pay by M-Pesa.')}
        </Text>
      </View>
      <Icon name="chevronRight" size={18} color={colors.error} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  alert: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    marginHorizontal: space.lg,
    padding: space.md,
    borderRadius: radius.sm,
    borderLeftWidth: 4,
    borderLeftColor: colors.error,
    backgroundColor: colors.errorTint,
  },
  pressed: { opacity: 0.8 },
  texts: { flex: 1, gap: 2 },
  title: { ...type.link, color: colors.error },
  body: { ...type.caption, color: colors.ink },
})
