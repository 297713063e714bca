import { StyleSheet, Text, View } from 'react-native'

import type { PickupSummary } from '@/core/api/records/pickup'
import { formatDate, formatTime } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { joined } from '@/core/format/lines'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'
import { sportIcon } from '@/entities/team/sports'

import { openPickup } from './PickupCard'
import { WHEN_LABEL } from './words'

/** A game, or a player who looks for one, below the post that calls for it. */
export function GameAttachment({ g }: { g: PickupSummary }) {
  const { open, eventAt, spotsLeft } = g
  const isTeam = g.type === 'team_seeking_players'
  const room = open ? `${countOf(spotsLeft, 'spot')} left` : 'Full'
  const time = eventAt ? `${formatDate(eventAt)} ${formatTime(eventAt)}` : WHEN_LABEL[g.whenNeeded]
  const title = isTeam ? `${g.teamName || 'Team'} · ${room}` : 'Player looking for a team'
  const facts = joined(g.format, time, g.area)
  return (
    <Pressable
      role="button"
      aria-label="View game"
      accessibilityHint={`${title}. ${facts}`}
      onPress={() => openPickup(g)}
      style={({ pressed }) => [styles.game, pressed && styles.pressed]}
    >
      <Text style={emoji(24)}>{sportIcon(g.sport)}</Text>
      <View style={styles.texts}>
        {/* On a small phone, one line would leave out how many spots are left, and the hour. */}
        <Prose numberOfLines={2} style={type.title}>
          {title}
        </Prose>
        <Prose numberOfLines={2} style={type.caption}>
          {facts}
        </Prose>
      </View>
      <Text style={[type.tag, { color: open ? colors.forest : colors.muted }]}>
        {open ? (isTeam ? 'Join ›' : 'Invite ›') : 'Closed'}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  game: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    marginTop: space.sm,
    padding: space.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.forestTint,
  },
  pressed: { opacity: 0.85 },
  texts: { flex: 1 },
})
