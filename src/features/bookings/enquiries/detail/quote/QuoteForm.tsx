/*
 * Lets the owner put together a first quote or revise one that exists. The fields write their
 * changes into a kept form, and from it a draft is derived on each render that feeds the total,
 * the check for what is missing and the body to send. The form doesn't send anything itself: it
 * hands the finished body to onSubmit, and gets busy and error back from the parent.
 */
import { useState } from 'react'
import { StyleSheet } from 'react-native'

import type { Enquiry } from '@/core/api/records/enquiry'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { Missing } from '@/core/ui/Missing'
import { Notice } from '@/core/ui/Notice'
import { Row } from '@/core/ui/Row'
import { space } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { ENQUIRY_TEXT_MAX, MIN_QUOTE_CENTS, QUOTE_VALIDITY_HOURS, formatKes } from '@/rules'

import { isCharter } from '../../enquiryText'
import { draftFor, missingIn, presetsFor, quoteBody, totalOf } from './quoteDraft'
import { QuoteItems } from './QuoteItems'
import { QuoteTime } from './QuoteTime'

type QuoteFormProps = {
  e: Enquiry
  busy: boolean
  error?: string
  /**
   * The type is taken from quoteBody, so a change to what it builds reaches the callers through
   * the compiler.
   */
  onSubmit: (quote: ReturnType<typeof quoteBody>) => void
  /** Left out, the form can't be closed. */
  onCancel?: () => void
}

/** Where the owner names a price. What is typed stays, whatever becomes of the enquiry meanwhile. */
export function QuoteForm({ e, busy, error, onSubmit, onCancel }: QuoteFormProps) {
  const { id, quote, changesRequested, availability } = e
  const now = useNow(60_000)
  // The initialiser runs once per mount, so a newer copy of the enquiry doesn't build another
  // starting draft while the owner is typing.
  const [atFirst] = useState(() => draftFor(e))
  // What was typed for one version says nothing of the next.
  const form = `quote ${id} ${quote?.version ?? 0}` as const
  const [kept, change] = useKeptForm(form, atFirst)
  // If the requested time is taken, the quote has to name another, whatever the owner chose. This
  // is laid over the kept values and not written into them, so the owner's own choice counts again
  // should the time become free. Use this draft, not kept, for anything shown or sent.
  const draft = {
    ...kept,
    isOtherTime: kept.isOtherTime || Boolean(availability?.requested),
  }

  const totalCents = totalOf(draft)
  const send = quote ? 'Send updated quote' : 'Send quote'
  // Undefined means that nothing is missing, and only then can the quote be sent. The time is
  // passed in because the answer depends on it as well as on the draft.
  const missing = missingIn(draft, now)
  // A total of 0 leaves the amount off the button. The error about the lowest price waits for a
  // total above 0 too, so an empty form doesn't open with it.
  const title = totalCents ? `${send} · ${formatKes(totalCents)}` : send

  // The heading names the version that sending would create: revising version 2 says v3.
  return (
    <Card style={styles.form}>
      <Heading size="h2">
        {quote ? `Revise your quote (v${quote.version + 1})` : 'Send a quote'}
      </Heading>
      {changesRequested ? (
        <Notice
          tone="amber"
          caption="RENTER ASKED FOR CHANGES"
          text={`“${changesRequested.message}”`}
        />
      ) : null}

      <Caption>WHAT’S INCLUDED</Caption>
      <QuoteItems
        lines={draft.lines}
        presets={presetsFor(e)}
        onChange={(lines) => change({ lines })}
      />
      <Row strong label="Quote total" value={formatKes(totalCents)} />
      {totalCents > 0 && totalCents < MIN_QUOTE_CENTS ? (
        <ErrorText>{`Quotes start at ${formatKes(MIN_QUOTE_CENTS)}.`}</ErrorText>
      ) : null}

      <Caption>DATE & TIME</Caption>
      <QuoteTime e={e} draft={draft} onChange={change} />

      <Field
        label="Notes (optional)"
        placeholder={
          isCharter(e)
            ? 'e.g. Cessna Caravan, 5 passengers, 15 kg bags each. Weather permitting.'
            : 'e.g. Includes 2 hrs setup. Parking for 40 cars.'
        }
        multiline
        maxLength={ENQUIRY_TEXT_MAX}
        value={draft.notes}
        onChangeText={(notes) => change({ notes })}
      />
      <Choices
        label="Quote valid for"
        values={QUOTE_VALIDITY_HOURS}
        labelOf={(hours) => `${hours} hours`}
        selected={draft.validHours}
        onPick={(validHours) => change({ validHours })}
      />
      <ErrorText>{error}</ErrorText>
      <Missing>{missing}</Missing>
      <Button
        title={title}
        loading={busy}
        disabled={missing !== undefined}
        onPress={() => onSubmit(quoteBody(draft))}
      />
      {onCancel ? (
        <Button
          variant="text"
          title="Cancel"
          onPress={() => {
            // Closing alone would leave the abandoned changes in the kept form, to come back at
            // the next revision of the same version.
            void forgetForm(form)
            onCancel()
          }}
        />
      ) : null}
    </Card>
  )
}

const styles = StyleSheet.create({ form: { gap: space.md } })
