import { useMutation } from '@tanstack/react-query'
import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { api, ApiError } from '@/core/api/client'
import { API_ORIGIN } from '@/core/api/config'
import { errorMessage } from '@/core/api/errorMessage'
import type { Booking } from '@/core/api/records/booking'
import { openBrowser } from '@/core/device/browser'
import { unbroken, withWholeWords } from '@/core/format'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { space, type } from '@/core/ui/theme'

/** "P051234567X" */
const KRA_PIN = /^[AP]\d{9}[A-Z]$/

type InvoiceCardProps = { booking: Booking; onSaved: () => unknown }

/** The receipt, and the company whose name goes on it. */
export function InvoiceCard({ booking, onSaved }: InvoiceCardProps) {
  const { invoiceNumber, billingName, billingKraPin } = booking
  const path = `/bookings/${encodeURIComponent(booking.id)}`
  const [editing, setEditing] = useState(false)
  const [name, setName] = useState(billingName ?? '')
  const [pin, setPin] = useState(billingKraPin ?? '')
  const [email, setEmail] = useState(booking.billingEmail ?? '')
  const [address, setAddress] = useState(booking.billingAddress ?? '')

  const kraPin = pin.trim().toUpperCase()
  const pinIsWrong = kraPin !== '' && !KRA_PIN.test(kraPin)

  const request = useMutation({ mutationFn: (send: () => Promise<void>) => send() })
  const view = async () => {
    const receipt = await api<{ path: string }>('GET', `${path}/invoice-link`)
    // Not awaited: the card is free again while the page is open.
    void openBrowser(API_ORIGIN + receipt.path).catch(() => {})
  }
  const save = async () => {
    await api('PATCH', `${path}/billing`, {
      name: name.trim(),
      kra_pin: kraPin,
      email: email.trim(),
      address: address.trim(),
    })
    setEditing(false)
    void onSaved()
  }

  return (
    <Card style={styles.card}>
      <Caption>{`🧾 RECEIPT ${unbroken(invoiceNumber ?? '')}`}</Caption>
      {editing ? (
        <>
          <Field
            label="Company name"
            placeholder="e.g. Tumaini Traders Ltd"
            maxLength={120}
            value={name}
            onChangeText={setName}
          />
          <Field
            label="Company KRA PIN"
            placeholder="P051234567X"
            autoCapitalize="characters"
            autoCorrect={false}
            maxLength={11}
            value={pin}
            onChangeText={setPin}
            error={pinIsWrong ? errorMessage(new ApiError(400, 'KRA_PIN_INVALID')) : undefined}
          />
          <Field
            label="Accounts email"
            placeholder="accounts@tumaini.example"
            keyboardType="email-address"
            autoCapitalize="none"
            maxLength={120}
            value={email}
            onChangeText={setEmail}
          />
          <Field
            label="Address"
            placeholder="Building, street, town"
            maxLength={200}
            value={address}
            onChangeText={setAddress}
          />
          <Button
            title="Save company details"
            loading={request.isPending}
            disabled={pinIsWrong}
            onPress={() => request.mutate(save)}
          />
          <Button variant="text" title="Cancel" onPress={() => setEditing(false)} />
        </>
      ) : (
        <>
          {billingName ? (
            <Text style={type.body}>
              {`For ${billingName}${billingKraPin ? ` · KRA PIN ${billingKraPin}` : ''}`}
            </Text>
          ) : null}
          <Button
            variant="secondary"
            title="View / print receipt"
            loading={request.isPending}
            onPress={() => request.mutate(view)}
          />
          <Button
            variant="text"
            title={billingName ? 'Edit company details' : 'Add company details (for your employer)'}
            onPress={() => setEditing(true)}
          />
        </>
      )}
      <Text style={type.caption}>
        {withWholeWords(
          'A ZUVO booking receipt with every payment and M-Pesa code. Not yet a KRA eTIMS tax invoice.',
        )}
      </Text>
      {request.error ? <ErrorText>{errorMessage(request.error)}</ErrorText> : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
})
