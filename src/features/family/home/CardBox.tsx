import { useState } from 'react'
import { StyleSheet, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, needReply } from '@/core/api/client'
import type { FamilyCard } from '@/core/api/records/family'
import { openBrowser } from '@/core/device/browser'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { ErrorText } from '@/core/ui/ErrorText'
import { Heading } from '@/core/ui/Heading'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { FAMILY_CARD_CHECK_CENTS, formatKes } from '@/rules'

import { cardTitle } from './cardName'

function textFor(card: FamilyCard | null, cardPayments: boolean) {
  if (card?.paused) {
    return 'A charge on this card was disputed with your bank, so family bookings aren’t charged to it for now — you’ll be asked to approve each one. ZUVO will be in touch to sort it out.'
  }
  if (card) {
    return 'Bookings within the limits are charged to this card straight away — no prompts. The card fee is added; refunds come back to this card.'
  }
  return cardPayments
    ? `Save a card so your family can book within their limits without asking you each time. We check it with a ${formatKes(FAMILY_CARD_CHECK_CENTS)} charge that’s refunded straight away. Card details stay with Paystack, never ZUVO.`
    : 'Card payments aren’t available yet — you’ll approve each booking with M-Pesa.'
}

type CardBoxProps = { card: FamilyCard | null; cardPayments: boolean }

/** The card that pays for what is within the limits. */
export function CardBox({ card, cardPayments }: CardBoxProps) {
  const { change, busy, error } = useChange('family')
  const [removing, setRemoving] = useState(false)

  /** Ends when the person is back from the card company’s page. */
  const save = () => {
    setRemoving(false)
    void change(async () => {
      const { checkout_url } = await needReply(
        api<{ checkout_url: string }>('POST', '/family/card'),
      )
      await openBrowser(checkout_url)
    })
  }
  const remove = () => {
    setRemoving(true)
    void change(() => api('DELETE', '/family/card'))
  }
  return (
    <Card style={styles.card}>
      <Caption>CARD FOR FAMILY BOOKINGS</Caption>
      {card ? <Heading>{cardTitle(card)}</Heading> : null}
      <Prose style={type.bodyS}>{textFor(card, cardPayments)}</Prose>
      <ErrorText>{error}</ErrorText>
      {card && !card.paused ? (
        <View style={styles.buttons}>
          <Button
            title="Change card"
            variant="secondary"
            loading={busy && !removing}
            disabled={busy}
            style={styles.button}
            onPress={save}
          />
          <Button
            title="Remove"
            variant="text"
            loading={busy && removing}
            disabled={busy}
            onPress={remove}
          />
        </View>
      ) : null}
      {!card && cardPayments ? <Button title="Save a card" loading={busy} onPress={save} /> : null}
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  button: { flex: 1 },
})
