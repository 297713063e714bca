import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { useT } from '@/core/i18n/language'
import { notificationsQuery } from '@/core/realtime/inbox'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, font, type } from '@/core/ui/theme'

/** `on` is how many filters are in force. */
export function FilterButton({ on, onPress }: { on: number; onPress: () => void }) {
  const t = useT()
  return (
    <Pressable
      role="button"
      aria-label={on ? t('Filters, {n} on', { n: on }) : t('Filters')}
      onPress={onPress}
      style={({ pressed }) => [styles.round, on > 0 && styles.dark, pressed && styles.pressed]}
    >
      <Icon name="sliders" color={on ? colors.white : colors.ink} />
      {on > 0 && (
        <View style={[styles.badge, styles.lime]}>
          <Text style={[styles.count, styles.onLime]}>{on}</Text>
        </View>
      )}
    </Pressable>
  )
}

/** Leads to the notifications, and counts the unread ones. */
export function Bell() {
  const t = useT()
  const unread = useQuery(notificationsQuery).data?.unread ?? 0
  return (
    <Pressable
      role="button"
      aria-label={unread ? t('Notifications, {n} unread', { n: unread }) : t('Notifications')}
      onPress={() => router.push('/notifications')}
      style={({ pressed }) => [styles.round, pressed && styles.pressed]}
    >
      <Icon name="bell" />
      {unread > 0 && (
        <View style={styles.badge}>
          <Text style={styles.count}>{unread > 9 ? '9+' : unread}</Text>
        </View>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.7 },
  round: {
    width: 46,
    height: 46,
    borderRadius: 23,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.page,
  },
  dark: { backgroundColor: colors.ink },
  badge: {
    position: 'absolute',
    top: -2,
    right: -2,
    minWidth: 19,
    height: 19,
    paddingHorizontal: 4,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.error,
  },
  lime: { backgroundColor: colors.lime },
  count: { ...type.tiny, fontFamily: font.bold, color: colors.white },
  onLime: { color: colors.ink },
})
