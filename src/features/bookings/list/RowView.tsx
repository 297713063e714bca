import { router } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import { formatDate } from '@/core/format/dates'
import { useT } from '@/core/i18n/language'
import { cardText } from '@/core/ui/cardText'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, font, radius, space, type } from '@/core/ui/theme'

import type { BookingsRow } from './bookingsRows'

type RowViewProps = {
  row: BookingsRow
  /** Shows the day; the icon otherwise. */
  dated: boolean
  /** A line parts it from the row above. */
  ruled: boolean
}

export function RowView({ row, dated, ruled }: RowViewProps) {
  const t = useT()
  const { title, at, line, status, live, icon, action, to } = row
  return (
    <Pressable
      role="button"
      aria-label={`${title}, ${formatDate(at)} ${line}, ${status.label}`}
      onPress={() => router.push(to)}
      android_ripple={{ color: colors.page }}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={[styles.box, live && styles.liveBox]}>
        {dated ? <DateBox at={at} live={live} /> : <Text style={styles.icon}>{icon}</Text>}
      </View>
      <View style={[styles.rest, ruled && styles.ruled]}>
        <View style={styles.texts}>
          <Prose numberOfLines={2} style={styles.title}>
            {title}
          </Prose>
          <Prose numberOfLines={2} style={styles.line}>
            {line}
          </Prose>
          <View style={styles.status}>
            <View style={[styles.dot, { backgroundColor: status.color }]} />
            <Text numberOfLines={1} style={[styles.label, { color: status.color }]}>
              {status.label}
            </Text>
          </View>
        </View>
        {action ? (
          <Text style={styles.action}>{t(action)}</Text>
        ) : (
          <Icon name="chevronRight" size={18} color={colors.placeholder} />
        )}
      </View>
    </Pressable>
  )
}

function DateBox({ at, live }: { at: string; live: boolean }) {
  // "Mon, 3 Feb"
  const [, day, month] = formatDate(at).split(' ')
  const color = live ? colors.good : colors.ink
  return (
    <>
      <Text style={[styles.day, { color }]}>{day}</Text>
      <Text style={styles.month}>{month?.toUpperCase()}</Text>
    </>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
  },
  pressed: { backgroundColor: colors.page },
  box: {
    width: 48,
    height: 52,
    borderRadius: radius.md,
    backgroundColor: colors.page,
    alignItems: 'center',
    justifyContent: 'center',
  },
  liveBox: { backgroundColor: colors.goodSoft },
  icon: emoji(22),
  day: { ...type.h2, fontFamily: font.display, lineHeight: 22 },
  month: type.micro,
  rest: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingVertical: space.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: 'transparent',
  },
  ruled: { borderTopColor: colors.border },
  texts: { flex: 1, gap: 1 },
  title: type.title,
  line: { ...cardText.meta, fontVariant: ['tabular-nums'] },
  status: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  label: { ...type.tag, fontFamily: font.medium, lineHeight: 18 },
  action: {
    ...type.note,
    fontFamily: font.semibold,
    color: colors.white,
    backgroundColor: colors.forest,
    borderRadius: radius.pill,
    overflow: 'hidden',
    paddingHorizontal: 14,
    paddingVertical: 7,
  },
})
