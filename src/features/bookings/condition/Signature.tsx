import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { useAuth } from '@/core/session/AuthProvider'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { isWholeCode, OneTimeCodeField } from '@/core/ui/CodeField'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { space, type as text } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { bookingQuery } from '@/entities/booking/queries'
import { CONDITION_REMARK_MAX, type ConditionRecordType } from '@/rules'

import { useConditionCall } from './useConditionCall'

type SignatureProps = { bookingId: string; type: ConditionRecordType }

/** For the owner: the renter passes on a code that they were sent. */
export function SignatureByCode({ bookingId, type }: SignatureProps) {
  const [codeSent, setCodeSent] = useState(false)
  const [code, setCode] = useState('')
  const { call, busy, error } = useConditionCall(bookingId)
  const sendCode = () =>
    call('/send-otp', { type }, () => {
      if (codeSent) showToast('New code sent to the renter')
      setCodeSent(true)
      setCode('')
    })
  return (
    <Card style={styles.card}>
      <Text style={text.body}>
        The renter can sign in their ZUVO app — or send them a code and enter it here.
      </Text>
      {codeSent ? (
        <OneTimeCodeField label="Code from the renter" value={code} onChangeText={setCode} />
      ) : null}
      <ErrorText>{error}</ErrorText>
      {codeSent ? (
        <>
          <Button
            title="Confirm signature"
            disabled={!isWholeCode(code)}
            loading={busy}
            onPress={() => call('/sign', { type, otp: code })}
          />
          {/* Codes expire, and messages get lost. */}
          <Button variant="text" title="Send a new code" disabled={busy} onPress={sendCode} />
        </>
      ) : (
        <Button variant="secondary" title="Send code to renter" loading={busy} onPress={sendCode} />
      )}
    </Card>
  )
}

const NOTHING_TYPED = { typed: '' }

/** For the renter. Whoever else may look, as in a dispute, has nothing to sign. */
export function SignRecord({ bookingId, type }: SignatureProps) {
  const { me } = useAuth()
  const { data: booking } = useQuery(bookingQuery(bookingId))
  const form = `signature ${bookingId} ${type}` as const
  // The text below sends people to the booking, to add photos, before they sign.
  const [{ typed }, change] = useKeptForm(form, NOTHING_TYPED)
  const { call, busy, error } = useConditionCall(bookingId)
  const remark = typed.trim()
  if (me && booking && booking.renterId !== me.id) return null
  return (
    <Card style={styles.card}>
      <Heading style={text.h3}>Check before you sign</Heading>
      <Text style={text.body}>
        See something the photos miss — a scratch, a stain, something broken? Note it here, and add
        your own photos under “Handover & return photos” on the booking. Both are time-stamped and
        go with any dispute.
      </Text>
      <Field
        label="Your remark (optional)"
        placeholder="e.g. Rear bumper scuff was already there"
        multiline
        maxLength={CONDITION_REMARK_MAX}
        editable={!busy}
        value={typed}
        onChangeText={(text) => change({ typed: text })}
      />
      <ErrorText>{error}</ErrorText>
      <Button
        title={remark ? '✍️ Sign with my remark' : '✍️ Sign — these photos are accurate'}
        loading={busy}
        onPress={() =>
          call('/sign', { type, ...(remark && { remark }) }, () => void forgetForm(form))
        }
      />
    </Card>
  )
}

const styles = StyleSheet.create({ card: { gap: space.md } })
