import { router } from 'expo-router'
import { View } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import type { ChatKind } from '@/core/api/records/chat'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { ErrorText } from '@/core/ui/ErrorText'

import { openChat } from './openChat'

type ChatButtonProps = {
  kind: ChatKind
  /** What the conversation is about, as `openChat` takes it. */
  id: string
  title: string
}

/** Leads to the conversation about something. There is none for people under 18. */
export function ChatButton({ kind, id, title }: ChatButtonProps) {
  const { me } = useAuth()
  const { run, busy, error } = useAction()
  const whenInFront = useWhenInFront()
  const open = () =>
    run(async () => {
      const chat = await openChat(kind, id)
      whenInFront(() => router.push({ pathname: '/thread/[id]', params: { id: chat } }))
    })
  if (me?.teen) return null
  return (
    <View>
      <Button
        variant="secondary"
        title={`💬 ${title}`}
        loading={busy}
        onPress={() => void open()}
      />
      <ErrorText>{error}</ErrorText>
    </View>
  )
}
