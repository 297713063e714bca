import { StyleSheet, Text, View } from 'react-native'

import type { DisputeMessage } from '@/core/api/records/dispute'
import { formatTime } from '@/core/format/dates'
import { Prose } from '@/core/ui/Prose'
import { colors, radius, space, type } from '@/core/ui/theme'

import { PhotoStrip } from '../evidence/PhotoStrip'
import { AUTHOR_ROLE_LABEL } from './words'

/** Stands for a message that has only photos. */
const PHOTOS_ONLY = '📷 Photo'

export function Bubble({ message, isOwn }: { message: DisputeMessage; isOwn: boolean }) {
  const { role, body, photos = [], createdAt } = message
  if (role === 'system') return <Text style={styles.system}>{body}</Text>
  const text = body === PHOTOS_ONLY ? '' : body
  const author = isOwn ? 'You' : (AUTHOR_ROLE_LABEL[role] ?? role)
  return (
    <View style={[styles.message, isOwn && styles.own]}>
      <Prose style={[type.caption, role === 'ops' && styles.staff]}>
        {`${author} · ${formatTime(createdAt)}`}
      </Prose>
      <View
        style={[styles.bubble, role === 'ops' && styles.staffBubble, isOwn && styles.ownBubble]}
      >
        {text ? <Text style={[type.body, isOwn && styles.ownText]}>{text}</Text> : null}
        <PhotoStrip photos={photos} size={110} color={isOwn ? colors.white : undefined} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  system: { ...type.caption, textAlign: 'center' },
  message: { alignSelf: 'flex-start', alignItems: 'flex-start', gap: space.xs, maxWidth: '85%' },
  own: { alignSelf: 'flex-end', alignItems: 'flex-end' },
  staff: { color: colors.forest },
  bubble: {
    gap: space.sm,
    maxWidth: '100%',
    padding: space.md,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
  staffBubble: {
    borderWidth: 1,
    borderColor: colors.forestLight,
    backgroundColor: colors.forestTint,
  },
  ownBubble: { borderWidth: 0, backgroundColor: colors.forest },
  ownText: { color: colors.white },
})
