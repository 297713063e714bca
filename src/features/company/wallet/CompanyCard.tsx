/*
 * Shows the card saved for a company and lets people save, change or remove it and choose when it
 * is charged. CompanyCard shows one of three states: no card, a paused card, or a card in use, for
 * which CardMode edits the charging settings. Requests run through act, which clears the old
 * message and puts up the new one after success. Saving a card takes a detour: the server gives a
 * checkout address and the rest goes on in the browser.
 */
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at, needReply } from '@/core/api/client'
import type { CompanyCard as Settings, CompanyCardMode } from '@/core/api/records/company'
import { openBrowser } from '@/core/device/browser'
import { formatDate } from '@/core/format/dates'
import { amountText, readAmount } from '@/core/format/money'
import { AmountField } from '@/core/ui/AmountField'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { kes } from '@/rules'

/**
 * The Record type makes the checker ask for a label for every mode. CardMode offers the keys in
 * the order written here, so moving a line moves the choice on the screen.
 */
const MODES: Record<CompanyCardMode, string> = {
  off: 'Off',
  top_up: 'Top up when low',
  per_booking: 'Charge per booking',
}

/**
 * Settings is the record named CompanyCard, renamed on import because the component has that name
 * too.
 */
type CompanyCardProps = { companyId: string; feeBps: number; settings: Settings }

/** The company’s own card, and when it is charged by itself. */
export function CompanyCard({ companyId, feeBps, settings }: CompanyCardProps) {
  const { card, lastFailedAt } = settings
  const { change, busy, error } = useChange('company', companyId)
  const [done, setDone] = useState<string | null>(null)
  // Runs one request and shows said once it has succeeded. The earlier message goes first, so that
  // "Saved." can't stay up while a later request runs or fails. Null leaves the message empty.
  const act = (work: () => Promise<unknown>, said: string | null) => {
    setDone(null)
    void change(work, () => setDone(said))
  }
  // Serves both the first card and a change of card. It passes null because opening the checkout
  // page doesn't mean that a card has been saved.
  const save = () =>
    act(async () => {
      const path = at`/companies/${companyId}/card`
      // The next step can't do without the address, so an answer has to be there before going on.
      const { checkout_url } = await needReply(
        api<{ checkout_url: string }>('POST', path, { from: 'app' }),
      )
      await openBrowser(checkout_url)
    }, null)
  // Null while there is no card, and shown only in the branches that have one. A brand of "visa"
  // with last4 "4242" reads "VISA •••• 4242"; without a brand it starts with "CARD".
  const name = card && `${card.brand?.toUpperCase() ?? 'CARD'} •••• ${card.last4}`

  // The order of the cases matters: card has to be known to exist before paused is read. A paused
  // card shows neither the settings nor the buttons to change or remove it.
  return (
    <Card style={styles.card}>
      <Heading>Company card</Heading>
      {!card ? (
        <>
          <Prose style={type.bodyS}>
            Save a card so the wallet tops itself up when it runs low — or so each booking is
            charged to the card and nobody has to load the wallet. Checked with KES 10, refunded
            straight away.
          </Prose>
          <Button variant="secondary" title="Save a card" loading={busy} onPress={save} />
        </>
      ) : card.paused ? (
        <Text style={type.bodyS}>
          {`${name} — paused after a disputed charge. Top up another way meanwhile; ZUVO will be in touch.`}
        </Text>
      ) : (
        <>
          <Text style={type.title}>{name}</Text>
          {lastFailedAt ? (
            <ErrorText>
              {`The card was refused on ${formatDate(lastFailedAt)} — update it or top up another way.`}
            </ErrorText>
          ) : null}
          <CardMode
            settings={settings}
            feePercent={feeBps / 100}
            busy={busy}
            onSave={(body) =>
              act(() => api('PATCH', at`/companies/${companyId}/card-settings`, body), 'Saved.')
            }
          />
          <View style={styles.buttons}>
            <Button variant="text" title="Change card" disabled={busy} onPress={save} />
            <Button
              variant="text"
              title="Remove card"
              disabled={busy}
              onPress={() =>
                act(() => api('DELETE', at`/companies/${companyId}/card`), 'Card removed.')
              }
            />
          </View>
        </>
      )}
      {done ? (
        <Live>
          <Text style={styles.done}>{done}</Text>
        </Live>
      ) : null}
      <ErrorText>{error}</ErrorText>
    </Card>
  )
}

type CardModeProps = {
  settings: Settings
  /**
   * Basis points divided by 100, so a feeBps of 250 arrives as 2.5.
   */
  feePercent: number
  busy: boolean
  /**
   * Gets the finished request body. Amounts go out in shillings although the form works in cents,
   * so a limit of 500000 cents is sent as 5000. Outside the top-up mode both amounts are null,
   * whatever was typed.
   */
  onSave: (body: object) => void
}

/** Keeps what was typed while the company is loaded again. */
function CardMode({ settings, feePercent, busy, onSave }: CardModeProps) {
  // useState reads its argument on the first render only, which is what keeps a reload from
  // overwriting the fields. What was typed is lost when CardMode goes away, as it does once the
  // card is removed or paused.
  const [mode, setMode] = useState(settings.mode)
  // Where no threshold was set, the field starts at KES 5,000 and the amount below at KES 20,000.
  // These are only suggestions until Save is pressed.
  const [below, setBelow] = useState(amountText(settings.topupBelowCents ?? kes(5000)))
  const [amount, setAmount] = useState(amountText(settings.topupAmountCents ?? kes(20_000)))
  // An amount that can't be read, is empty or is zero is falsy, and in the top-up mode either one
  // of them disables Save. The other modes don't look at them.
  const [belowCents, amountCents] = [readAmount(below), readAmount(amount)]
  const isTopUp = mode === 'top_up'
  return (
    <>
      <Choices
        values={Object.keys(MODES) as CompanyCardMode[]}
        labelOf={(key) => MODES[key]}
        selected={mode}
        onPick={setMode}
      />
      {isTopUp ? (
        <Fields>
          <AmountField
            label="When the wallet drops below (KES)"
            value={below}
            onChangeText={setBelow}
          />
          <AmountField
            label="Add (KES)"
            value={amount}
            onChangeText={setAmount}
            hint={`Plus the ${feePercent}% card fee. Admins and finance are told each time.`}
          />
        </Fields>
      ) : null}
      {mode === 'per_booking' ? (
        <Text style={type.caption}>
          {`When the wallet can’t cover a booking, the card is charged exactly what’s missing (plus the ${feePercent}% card fee). Refunds go back to the wallet for the next booking.`}
        </Text>
      ) : null}
      <Button
        title="Save"
        loading={busy}
        disabled={isTopUp && !(belowCents && amountCents)}
        onPress={() =>
          onSave({
            mode,
            below_kes: isTopUp ? (belowCents ?? 0) / 100 : null,
            amount_kes: isTopUp ? (amountCents ?? 0) / 100 : null,
          })
        }
      />
    </>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.md },
  buttons: { flexDirection: 'row', gap: space.lg },
  done: { ...type.label, color: colors.success },
})
