import { StyleSheet, Text, View } from 'react-native'

import type { TeamMember } from '@/core/api/records/team'
import { formatDate } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { Badge } from '@/core/ui/Badge'
import { Pressable } from '@/core/ui/Pressable'
import { Prose } from '@/core/ui/Prose'
import { colors, radius, space, tone, type } from '@/core/ui/theme'
import { Avatar } from '@/entities/person/Avatar'
import { RolePill } from '@/entities/team/RolePill'

import { statsText } from './squad'

type PlayerRowProps = {
  player: TeamMember
  /** The first of a list has no line above it. */
  first?: boolean
  isMe?: boolean
  /** Left out where the row leads nowhere. */
  onPress?: () => void
}

/** Somebody in a squad, or asked into it. */
export function PlayerRow({ player, first = false, isMe = false, onPress }: PlayerRowProps) {
  const { id, name, avatar, role, status, jerseyNumber, position, injuredUntil } = player
  const isInvited = status === 'invited'
  const injury = !isInvited && injuredUntil ? `Injured · back ~${formatDate(injuredUntil)}` : null
  const line = isInvited ? inviteText(player) : statsText(player)
  const shirt = jerseyNumber !== null && `number ${jerseyNumber}`
  const spoken = {
    accessible: true,
    'aria-label': [name, shirt, position].filter(Boolean).join(', '),
    accessibilityHint: joined(injury, line),
  }
  const look = [styles.row, !first && styles.ruled]
  const content = (
    <>
      <View style={isInvited && styles.faded}>
        <Avatar id={id} name={name} size={44} uri={avatar} />
        {jerseyNumber === null ? null : (
          <Text allowFontScaling={false} style={styles.shirt}>
            {jerseyNumber}
          </Text>
        )}
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={[type.title, isInvited && styles.muted]}>
          {name}
          {isMe ? <Text style={type.caption}>{'  You'}</Text> : null}
        </Text>
        {injury ? <Badge look={tone.amber}>{injury}</Badge> : null}
        <Prose numberOfLines={2} style={type.caption}>
          {line}
        </Prose>
      </View>
      <View>
        <RolePill role={role} />
      </View>
    </>
  )
  if (!onPress) {
    return (
      <View {...spoken} style={look}>
        {content}
      </View>
    )
  }
  return (
    <Pressable
      {...spoken}
      role="button"
      onPress={onPress}
      style={({ pressed }) => [...look, pressed && styles.pressed]}
    >
      {content}
      <Text style={styles.chevron}>›</Text>
    </Pressable>
  )
}

const inviteText = ({ inviteExpiresAt, isUser }: TeamMember) =>
  joined(
    'Invited',
    inviteExpiresAt && `expires ${formatDate(inviteExpiresAt)}`,
    !isUser && 'not on ZUVO yet',
  )

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: 64,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
  },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  pressed: { backgroundColor: colors.page },
  faded: { opacity: 0.5 },
  shirt: {
    position: 'absolute',
    right: -4,
    bottom: -4,
    minWidth: 20,
    paddingHorizontal: 4,
    borderWidth: 1.5,
    borderColor: colors.white,
    borderRadius: radius.pill,
    ...type.micro,
    textAlign: 'center',
    color: colors.white,
    backgroundColor: colors.forest,
    overflow: 'hidden',
  },
  texts: { flex: 1, gap: 2 },
  muted: { color: colors.muted },
  chevron: { ...type.h3, color: colors.muted },
})
