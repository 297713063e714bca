import { useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api, needReply } from '@/core/api/client'
import { useOnFocus } from '@/core/nav/useOnFocus'
import { useAuth } from '@/core/session/AuthProvider'
import { NavRow } from '@/core/ui/NavRow'

/** Sends the link to an address once more, and says in place what has come of it. */
export function ConfirmEmail({ email }: { email: string }) {
  const { refresh } = useAuth()
  const { run, busy, error, clearError } = useAction()
  const [message, setMessage] = useState<string>()
  useOnFocus(() => {
    setMessage(undefined)
    clearError()
  })

  const resend = async () => {
    setMessage(undefined)
    const { sent, sent_to } = await needReply(
      api<{ sent: boolean; sent_to: string }>('POST', '/users/me/email/resend'),
    )
    setMessage(sent ? `Sent to ${sent_to}. Open the link in it to confirm.` : 'Already confirmed.')
    if (!sent) await refresh()
  }

  return (
    <NavRow
      icon="mail"
      title="Confirm your email"
      sub={error ?? message ?? `Tap to resend the link to ${email}`}
      attention
      busy={busy}
      onPress={() => void run(resend)}
    />
  )
}
