import { useState } from 'react'
import { StyleSheet } from 'react-native'

import { useAction } from '@/core/actions/useAction'
import { api } from '@/core/api/client'
import { codeAtHand } from '@/core/api/codeAtHand'
import { unbroken } from '@/core/format/lines'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { isWholeCode, OneTimeCodeField } from '@/core/ui/CodeField'
import { ErrorText } from '@/core/ui/ErrorText'
import { Notice } from '@/core/ui/Notice'
import { space } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { OTP } from '@/rules'

/** Stands where money is to leave for M-Pesa, until the person’s number is known to be theirs. */
export function ConfirmPhone() {
  const { me, refresh } = useAuth()
  const { run, busy, error } = useAction()
  const [isSent, setSent] = useState(false)
  const [code, setCode] = useState('')
  if (me?.phone_verified !== false) return null

  const phone = unbroken(me.phone_masked)
  const sendCode = () =>
    run(async () => {
      const sending = api('POST', '/users/me/phone/send-code')
      if (isSent) {
        await sending
        showToast(`New code sent to ${phone}`)
      } else await codeAtHand(sending)
      setSent(true)
      setCode('')
    })
  const confirm = () =>
    run(async () => {
      try {
        await api('POST', '/users/me/phone/confirm', { otp: code })
      } catch (failure) {
        // Perhaps only the answer got lost.
        refresh().catch(() => {})
        throw failure
      }
      await refresh().catch(() => {})
    })

  return (
    <Notice
      tone="amber"
      title="Confirm your phone first"
      text={`Money only goes to a number that’s proven yours. We’ll text a code to ${phone} — only this once.`}
    >
      {isSent ? (
        <>
          <OneTimeCodeField
            label="Code"
            placeholder={`${OTP.length}-digit code`}
            value={code}
            onChangeText={setCode}
            fromSms
            autoFocus
          />
          <Button
            title="Confirm"
            loading={busy}
            disabled={!isWholeCode(code)}
            onPress={() => void confirm()}
          />
          <Button
            variant="text"
            title="Text me a new code"
            disabled={busy}
            style={styles.again}
            onPress={() => void sendCode()}
          />
        </>
      ) : (
        <Button
          variant="secondary"
          title="Text me a code"
          loading={busy}
          onPress={() => void sendCode()}
        />
      )}
      <ErrorText>{error}</ErrorText>
    </Notice>
  )
}

const styles = StyleSheet.create({ again: { marginTop: space.xs } })
