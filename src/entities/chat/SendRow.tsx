import type { ReactNode } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'

import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors, radius, space } from '@/core/ui/theme'

type SendRowProps = {
  busy: boolean
  /** There is nothing to send yet. */
  disabled: boolean
  onSend: () => void
  /** The `MessageField`. */
  children: ReactNode
}

/** Where people write in a conversation, with the button that sends it. */
export function SendRow({ busy, disabled, onSend, children }: SendRowProps) {
  const isOff = busy || disabled
  return (
    <View style={styles.row}>
      {children}
      <Pressable
        repeats
        role="button"
        aria-label="Send"
        aria-busy={busy}
        disabled={isOff}
        onPress={onSend}
        style={[styles.send, isOff && styles.off]}
      >
        {busy ? (
          <ActivityIndicator color={colors.white} />
        ) : (
          <Icon name="send" size={20} color={colors.white} />
        )}
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: space.sm,
    paddingHorizontal: space.md,
    paddingVertical: space.sm,
  },
  send: {
    width: 48,
    height: 48,
    borderRadius: radius.pill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.forest,
  },
  off: { opacity: 0.4 },
})
