import { StyleSheet, Text, View } from 'react-native'

import { Pressable } from '@/core/ui/Pressable'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'

import { PickedPhoto } from './PickedPhotos'
import type { Shot } from './shots'

type ShotRowProps = {
  title: string
  /** What it has to show. */
  hint?: string
  icon?: string
  /** Taken in this visit. */
  shot?: Shot
  /** The server has one from an earlier visit. */
  isSaved?: boolean
  /** Whether another one may be taken while this one is on its way. */
  isReplaceable?: boolean
  onPress: () => void
}

const SIZE = 56

/** One photo that has to be taken; a press takes it, or takes it again. */
export function ShotRow({
  title,
  hint = 'Tap to take it',
  icon = '📷',
  shot,
  isSaved = false,
  isReplaceable = false,
  onPress,
}: ShotRowProps) {
  const isOnItsWay = shot?.state === 'waiting' || shot?.state === 'sending'
  const isDone = isSaved || shot?.state === 'sent'
  const line = isOnItsWay
    ? 'Uploading…'
    : isSaved
      ? '✓ Saved earlier — tap to retake'
      : isDone
        ? '✓ Done — tap to retake'
        : shot
          ? 'Not sent yet — tap to retake'
          : hint
  return (
    <Pressable
      role="button"
      aria-label={`${shot || isSaved ? 'Retake' : 'Take'} ${title}`}
      accessibilityHint={line}
      disabled={isOnItsWay && !isReplaceable}
      onPress={onPress}
      style={({ pressed }) => [styles.row, isDone && styles.done, pressed && styles.pressed]}
    >
      {shot ? (
        <PickedPhoto shot={shot} size={SIZE} />
      ) : (
        <View style={[styles.box, isSaved && styles.saved]}>
          <Text style={isSaved ? styles.tick : emoji(26)}>{isSaved ? '✓' : icon}</Text>
        </View>
      )}
      <View style={styles.texts}>
        <Text style={type.title}>{title}</Text>
        <Text style={[type.note, isDone && styles.good]}>{line}</Text>
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.sm,
    borderWidth: 1.5,
    borderColor: colors.border,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
  done: { borderColor: colors.brandGreen },
  pressed: { backgroundColor: colors.forestTint },
  box: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    backgroundColor: colors.page,
  },
  saved: { backgroundColor: colors.good },
  tick: { ...type.h1, color: colors.white },
  texts: { flex: 1, gap: 2 },
  good: { color: colors.good },
})
