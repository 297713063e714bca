/*
 * Draws one row for a required photo, with a thumbnail or a camera placeholder, the label and a
 * mark for how far the upload is. It only reflects the `shot` it is given and leaves the taking to
 * `onPress`.
 */
import { StyleSheet, Text, View } from 'react-native'

import { PickedPhoto } from '@/core/photos/PickedPhotos'
import type { Shot } from '@/core/photos/shots'
import { Pressable } from '@/core/ui/Pressable'
import { colors, emoji, radius, space, type } from '@/core/ui/theme'

type AngleRowProps = { label: string; shot?: Shot; onPress: () => void }

/**
 * Shared by thumbnail and placeholder, so the row keeps its layout when a photo arrives.
 */
const SIZE = 56

/** One photo that has to be taken; a press takes it, or takes it again. */
export function AngleRow({ label, shot, onPress }: AngleRowProps) {
  const isSent = shot?.state === 'sent'
  // Waiting and sending look alike to people, as “…”. No shot, or one in a state other than these
  // and `sent`, leaves both flags false, and the row says “Take”.
  const isOnItsWay = shot?.state === 'waiting' || shot?.state === 'sending'
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={shot ? `Retake ${label}` : `Take ${label}`}
      accessibilityValue={{ text: isSent ? 'sent' : isOnItsWay ? 'being sent' : undefined }}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {shot ? (
        <PickedPhoto shot={shot} size={SIZE} />
      ) : (
        <View style={styles.empty}>
          <Text style={emoji(22)}>📸</Text>
        </View>
      )}
      <Text style={styles.label}>{label}</Text>
      <Text style={isSent ? emoji(16) : type.link}>
        {isSent ? '✅' : isOnItsWay ? '…' : 'Take'}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.sm,
    paddingRight: space.lg,
    borderRadius: radius.md,
    backgroundColor: colors.white,
  },
  pressed: { backgroundColor: colors.forestTint },
  empty: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.sm,
    backgroundColor: colors.page,
  },
  label: { ...type.title, flex: 1 },
})
