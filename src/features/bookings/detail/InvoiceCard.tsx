import { useState } from 'react'
import { StyleSheet, Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, ApiError, at } from '@/core/api/client'
import { API_ORIGIN } from '@/core/api/config'
import { errorMessage } from '@/core/api/errorMessage'
import type { Booking } from '@/core/api/records/booking'
import { openBrowser } from '@/core/device/browser'
import { unbroken } from '@/core/format/lines'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { CodeField } from '@/core/ui/CodeField'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Locked } from '@/core/ui/locked'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { isKraPin } from '@/rules'

/** The receipt, and the company whose name goes on it. */
export function InvoiceCard({ booking }: { booking: Booking }) {
  const { invoiceNumber, billingName, billingKraPin } = booking
  const path = at`/bookings/${booking.id}`
  const [editing, setEditing] = useState(false)
  const [start] = useState({
    name: billingName ?? '',
    pin: billingKraPin ?? '',
    email: booking.billingEmail ?? '',
    address: booking.billingAddress ?? '',
  })
  const form = `billing ${booking.id}` as const
  const [{ name, pin, email, address }, edit] = useKeptForm(form, start)

  const kraPin = pin.toUpperCase()
  const pinIsWrong = kraPin !== '' && !isKraPin(kraPin)

  const { run, change, busy, error, clearError } = useChange('booking', booking.id)
  const view = async () => {
    const receipt = await api<{ path: string }>('GET', at`${path}/invoice-link`)
    // Not awaited: the card is free again while the page is open.
    void openBrowser(API_ORIGIN + receipt.path).catch(() => {})
  }
  const save = () =>
    change(
      async () => {
        await api('PATCH', at`${path}/billing`, {
          name: name.trim(),
          kra_pin: kraPin,
          email: email.trim(),
          address: address.trim(),
        })
        await forgetForm(form)
      },
      () => setEditing(false),
    )
  /** What went wrong on the one side has nothing to say on the other. */
  const turnTo = (side: 'form' | 'receipt') => {
    clearError()
    setEditing(side === 'form')
  }
  const cancel = () => {
    void forgetForm(form)
    turnTo('receipt')
  }
  const problem = error ? <ErrorText>{error}</ErrorText> : null

  return (
    <Card style={styles.card}>
      <Caption>{`🧾 RECEIPT ${unbroken(invoiceNumber ?? '')}`}</Caption>
      {editing ? (
        <Fields>
          <Locked value={busy}>
            <Field
              label="Company name"
              placeholder="e.g. Tumaini Traders Ltd"
              maxLength={120}
              value={name}
              onChangeText={(text) => edit({ name: text })}
            />
            <CodeField
              label="Company KRA PIN"
              placeholder="P051234567X"
              length={11}
              value={pin}
              onChangeText={(text) => edit({ pin: text })}
              error={pinIsWrong ? errorMessage(new ApiError(400, 'KRA_PIN_INVALID')) : undefined}
            />
            <Field
              label="Accounts email"
              placeholder="accounts@tumaini.example"
              keyboardType="email-address"
              autoCapitalize="none"
              maxLength={120}
              value={email}
              onChangeText={(text) => edit({ email: text })}
            />
            <Field
              label="Address"
              placeholder="Building, street, town"
              maxLength={200}
              value={address}
              onChangeText={(text) => edit({ address: text })}
            />
          </Locked>
          {problem}
          <Button
            title="Save company details"
            loading={busy}
            disabled={pinIsWrong}
            onPress={() => void save()}
          />
          <Button variant="text" title="Cancel" onPress={cancel} />
        </Fields>
      ) : (
        <>
          {billingName ? (
            <Text style={type.body}>
              {`For ${billingName}${billingKraPin ? ` · KRA PIN ${billingKraPin}` : ''}`}
            </Text>
          ) : null}
          {problem}
          <Button
            variant="secondary"
            title="View / print receipt"
            loading={busy}
            onPress={() => void run(view)}
          />
          <Button
            variant="text"
            title={billingName ? 'Edit company details' : 'Add company details (for your employer)'}
            onPress={() => turnTo('form')}
          />
        </>
      )}
      <Prose style={type.caption}>
        A ZUVO booking receipt with every payment and M-Pesa code. Not yet a KRA eTIMS tax invoice.
      </Prose>
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
})
