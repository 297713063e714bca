import { router } from 'expo-router'
import { useState } from 'react'
import { ActivityIndicator, StyleSheet } from 'react-native'

import { errorMessage } from '@/core/api/errorMessage'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { tell } from '@/core/ui/dialog'
import { Icon } from '@/core/ui/Icon'
import { Pressable } from '@/core/ui/Pressable'
import { colors } from '@/core/ui/theme'
import { openChat } from '@/entities/chat/openChat'

/** Leads to what somebody and the person write to each other. */
export function MessageButton({ id, name }: { id: string; name: string }) {
  const [busy, setBusy] = useState(false)
  const whenInFront = useWhenInFront()
  const open = async () => {
    setBusy(true)
    try {
      const chat = await openChat('direct', id)
      whenInFront(() => router.push({ pathname: '/chat/[id]', params: { id: chat } }))
    } catch (failure) {
      void tell('Couldn’t open the chat', errorMessage(failure))
    }
    setBusy(false)
  }
  return (
    <Pressable
      role="button"
      aria-label={`Message ${name}`}
      disabled={busy}
      onPress={() => void open()}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      {busy ? (
        <ActivityIndicator color={colors.forest} />
      ) : (
        <Icon name="chat" size={22} color={colors.forest} />
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
})
