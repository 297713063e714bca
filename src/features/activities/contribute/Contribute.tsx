/*
 * Takes a gift for an event's cause from the form through the M-Pesa prompt to the thanks.
 * `Giving` holds the state and picks the page; the form, the waiting page and the thanks only draw
 * what they are handed. Pressing the button posts the gift, keeps the server's answer and has the
 * prompt follow the payment, which reports back once it is paid. Beside that, the ref of the
 * person's own gift on the event is compared with the one known at the first press, so a gift is
 * recognised even if the answer to it got lost.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { useState } from 'react'
import { StyleSheet, Text, View } from 'react-native'

import { at, needReply, postOnce } from '@/core/api/client'
import type { Adventure } from '@/core/api/records/activity'
import { isRefusal } from '@/core/api/refusal'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { ErrorForPeople } from '@/core/errorForPeople'
import { shortHours } from '@/core/format/figures'
import { unbroken } from '@/core/format/lines'
import { readAmount } from '@/core/format/money'
import { safeBack } from '@/core/nav/returnTrips'
import { AmountField } from '@/core/ui/AmountField'
import { BarContent, BarPage, BottomBar } from '@/core/ui/BarPage'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { Live } from '@/core/ui/Live'
import { LoadState } from '@/core/ui/LoadState'
import { Prose } from '@/core/ui/Prose'
import { Row } from '@/core/ui/Row'
import { colors, emoji, space, type } from '@/core/ui/theme'
import { TickRow } from '@/core/ui/TickRow'
import { EVENT_COLOR } from '@/entities/activity/looks'
import { adventureQuery } from '@/entities/activity/queries'
import { PaymentFailed } from '@/entities/payment/PaymentFailed'
import { PromptSent } from '@/entities/payment/PromptSent'
import { usePayFrom } from '@/entities/payment/usePayFrom'
import { usePrompt, type Asked } from '@/entities/payment/usePrompt'
import {
  ADVENTURE_RELEASE_AFTER_MS,
  CONTRIBUTION_MESSAGE_MAX,
  CONTRIBUTION_MIN_CENTS,
  contributionPrice,
  kes,
  formatKes,
} from '@/rules'

import { cameTooLate } from '../pay/cameTooLate'

/**
 * Whole shillings; `kes` makes cents of them where they are shown or compared with the typed
 * amount.
 */
const AMOUNTS = [200, 500, 1000, 2000, 5000, 10_000]

/** Gives money to an event's cause. */
export function Contribute() {
  const { adventureId } = useLocalSearchParams<{ adventureId: string }>()
  const event = useQuery(adventureQuery(adventureId))
  return <LoadState query={event}>{(a) => <Giving a={a} />}</LoadState>
}

/**
 * What the server answers for a gift, with amounts in cents. `ref` is what tells one gift from
 * another.
 */
type Gift = { amountCents: number; feeCents: number; totalCents: number; ref: string }

/**
 * Which page shows follows from three things: a new `own` gift, the `gift` that was answered, and
 * `hasArrived`. Their order at the end matters.
 */
function Giving({ a }: { a: Adventure }) {
  const client = useQueryClient()
  const from = usePayFrom()
  // Null means the form is showing; once set, the page waits for the payment or gives thanks.
  const [gift, setGift] = useState<Gift | null>(null)
  // Kept here and not in the form, which is unmounted while the prompt is open, so a second try
  // finds the same amount and message.
  const [typed, setTyped] = useState(FIRST_OFFER)
  const own = a.contributions?.own
  /** What they knew of when they first pressed. An earlier gift may only come to be seen here. */
  const [before, setBefore] = useState<{ ref?: string }>()
  // Until the first press this follows the event as loaded; from then on it stands still. The ref
  // is wrapped in an object so that "pressed, and knew of no gift" differs from "not pressed yet".
  // Someone who never gave keeps `{ ref: undefined }`, and any ref that turns up later counts as
  // new.
  const known = before ?? { ref: own?.ref }
  /** The last one may have arrived, when only the answer to it got lost. */
  const isDue = async () => {
    // Reads the event again, as the copy on the page may be older than the payment. Still the
    // known ref means that the gift hasn't arrived; a different one means it has.
    const { contributions } = await readAgain(client, adventureQuery(a.id))
    return contributions?.own?.ref === known.ref
  }
  const [hasArrived, setArrived] = useState(false)
  // Paid is not yet given: money that comes after closing makes no gift on the event.
  // `cameTooLate` gets `isDue` to find that out, and if it was too late the person is led back to
  // the form without thanks.
  const thank = async () => {
    if (await cameTooLate(isDue)) again()
    else setArrived(true)
    // Runs on both paths and isn't waited for, so the page changes first.
    void refresh(client, 'activity')
  }
  const prompt = usePrompt({ isDue, onPaid: () => void thank() })

  // Drops the prompt and the answered gift, which brings the form back. `typed` and `before` stay,
  // so the text is kept and a gift that arrives late is still seen as new.
  const again = () => {
    prompt.giveUp()
    setGift(null)
  }

  const give = () => {
    // On a second press `known` is already `before`, so this keeps the ref from the first one.
    setBefore(known)
    // Amount and message are read at the press. A blank message and an unticked box go as
    // undefined, not as empty text or false.
    return prompt.run(async () => {
      const { contribution, payment } = await needReply(
        postOnce<{ contribution: Gift; payment: Asked }>(
          at`/adventures/${a.id}/contribute`,
          {
            amount_cents: readAmount(typed.amount),
            message: typed.message.trim() || undefined,
            anonymous: typed.isAnonymous || undefined,
            ...from.body,
          },
          prompt.wish,
        ).catch(inWordsOfGiving),
      )
      // Thanks by `hasArrived` need the gift's amount and ref, so it is kept before its payment is
      // followed.
      setGift(contribution)
      prompt.follow(payment)
    })
  }

  // Stands first because it must work without `gift`, when the answer was lost. In a form that was
  // only opened both refs are the same, so an earlier gift isn't thanked for again.
  if (own && own.ref !== known.ref) return <Thanks a={a} gift={own} />
  if (!gift) {
    return (
      <GiftForm a={a} typed={typed} onType={setTyped} from={from} prompt={prompt} give={give} />
    )
  }
  if (hasArrived) return <Thanks a={a} gift={gift} />
  return <Waiting a={a} gift={gift} to={from.to} failed={prompt.failed} onAgain={again} />
}

/** What the server says of dates means tickets elsewhere. */
function inWordsOfGiving(failure: unknown): never {
  // Other failures are thrown on as they came. As this never returns, the `catch` leaves the type
  // of the answer unchanged.
  throw isRefusal(failure, 'SESSION_CLOSED')
    ? new ErrorForPeople('Contributions have closed.')
    : failure
}

/**
 * The amount is text, as in the field it fills. "1000" also matches one of the choices, so that
 * one is selected from the start.
 */
const FIRST_OFFER = { amount: '1000', message: '', isAnonymous: false }

type GiftFormProps = {
  a: Adventure
  typed: typeof FIRST_OFFER
  onType: (typed: typeof FIRST_OFFER) => void
  from: ReturnType<typeof usePayFrom>
  prompt: ReturnType<typeof usePrompt>
  give: () => Promise<unknown>
}

/**
 * Keeps no state: each change goes up to `Giving` and comes back as `typed`.
 */
function GiftForm({ a, typed, onType, from, prompt, give }: GiftFormProps) {
  // Merges into the `typed` of this render, so two calls in one handler would lose the first;
  // change several fields with one call.
  const change = (part: Partial<typeof FIRST_OFFER>) => onType({ ...typed, ...part })
  const cents = readAmount(typed.amount)
  // Null for an unreadable amount, for zero and for anything below the minimum. The button then
  // stays off, but only a number that is too small gets the error: KES 49 does, an unreadable one
  // doesn't.
  const price = cents && cents >= CONTRIBUTION_MIN_CENTS ? contributionPrice(cents) : null
  // Choices and field share one amount: typing 500 selects that choice, typing 750 selects none.
  // The content is locked while the request runs, so what is shown stays what was sent.
  return (
    <BarPage>
      <BarContent locked={prompt.busy}>
        <View>
          <Caption color={EVENT_COLOR}>🤝 SUPPORT THE CAUSE</Caption>
          <Heading size="h2">{a.title}</Heading>
          {a.contributions?.own ? (
            <Prose style={styles.arrived}>
              {`✓ Your gift of ${formatKes(a.contributions.own.amountCents)} has arrived.`}
            </Prose>
          ) : null}
        </View>
        <Choices
          label="Amount"
          values={AMOUNTS}
          labelOf={(shillings) => formatKes(kes(shillings))}
          color={EVENT_COLOR}
          selected={AMOUNTS.find((shillings) => cents === kes(shillings))}
          onPick={(shillings) => change({ amount: String(shillings) })}
        />
        <Fields>
          <AmountField
            label="Or another amount (KES)"
            maxLength={6}
            value={typed.amount}
            onChangeText={(amount) => change({ amount })}
            error={
              cents !== null && !price
                ? `At least ${formatKes(CONTRIBUTION_MIN_CENTS)}.`
                : undefined
            }
          />
          <Field
            label="Message (optional)"
            placeholder="e.g. Pamoja tutafika!"
            hint="Shown on the event page. Phone numbers aren’t allowed."
            maxLength={CONTRIBUTION_MESSAGE_MAX}
            value={typed.message}
            onChangeText={(message) => change({ message })}
          />
          <TickRow on={typed.isAnonymous} onChange={(isAnonymous) => change({ isAnonymous })}>
            Give anonymously (your name isn’t shown; the organiser sees “Anonymous”)
          </TickRow>
        </Fields>
        {price ? (
          <Card style={styles.price}>
            <Row label="You give" value={formatKes(price.amountCents)} />
            <Row label="You pay" value={formatKes(price.totalCents)} strong />
            <Prose style={type.caption}>
              {`No fees added. Paid to the organiser ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after the event; refunded in full if the event is cancelled.`}
            </Prose>
          </Card>
        ) : null}
        {from.picker}
      </BarContent>
      <BottomBar>
        <ErrorText>{prompt.error}</ErrorText>
        <Button
          variant="mpesa"
          title={price ? `Give ${formatKes(price.amountCents)} with M-Pesa` : 'Give with M-Pesa'}
          loading={prompt.busy}
          disabled={!price || !from.valid}
          onPress={() => void give()}
        />
      </BottomBar>
    </BarPage>
  )
}

/**
 * `failed` is the code of a failed payment and is missing while the prompt is still open.
 */
type WaitingProps = { a: Adventure; gift: Gift; to: string; failed?: string; onAgain: () => void }

function Waiting({ a, gift, to, failed, onAgain }: WaitingProps) {
  // Empty without a fee, so the sentence then names just the gift and the event.
  const fee = gift.feeCents > 0 ? ` + ${formatKes(gift.feeCents)} ZUVO fee` : ''
  // "Try again" doesn't send a new prompt by itself: it leads back to the form, where the amount
  // or the number can still be changed.
  return (
    <View style={styles.state}>
      <Heading size="h2">{`Pay ${formatKes(gift.totalCents)}`}</Heading>
      <Prose style={type.body}>{`${formatKes(gift.amountCents)} to ${a.title}${fee}.`}</Prose>
      {failed ? (
        <>
          <PaymentFailed code={failed} />
          <Button variant="mpesa" title="Try again" onPress={onAgain} />
        </>
      ) : (
        <PromptSent to={to} />
      )}
    </View>
  )
}

/**
 * Only amount and ref, since the gift may come from the event itself when the server's answer was
 * lost.
 */
type ThanksProps = { a: Adventure; gift: Pick<Gift, 'amountCents' | 'ref'> }

const Thanks = ({ a, gift }: ThanksProps) => (
  <View style={styles.state}>
    <Live style={styles.thanks}>
      <Text aria-hidden style={emoji(56)}>
        🤝
      </Text>
      <Heading size="h1">Thank you!</Heading>
      <Prose style={styles.centred}>
        {`${formatKes(gift.amountCents)} to ${a.title}. Ref ${unbroken(gift.ref)}. It’s refunded to your ZUVO wallet if the event is cancelled.`}
      </Prose>
    </Live>
    <Button
      title="Back to the event"
      onPress={() => safeBack({ pathname: '/adventure/[id]', params: { id: a.id } })}
    />
  </View>
)

/**
 * Where `type.body` is spread it comes first, so what follows it wins.
 */
const styles = StyleSheet.create({
  arrived: { ...type.body, color: colors.good },
  price: { gap: space.xs },
  state: { flex: 1, gap: space.lg, padding: space.lg, backgroundColor: colors.page },
  thanks: { gap: space.sm, alignItems: 'center' },
  centred: { ...type.body, textAlign: 'center' },
})
