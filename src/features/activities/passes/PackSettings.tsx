/*
 * Lets a host set up, change or stop a class pack on the activity's record. PackSettings holds
 * what is typed, and that one state also decides the view: null shows the summary or the
 * invitation, anything else the form. PackForm keeps nothing itself; each edit goes up through
 * onType and returns as props. Saving and stopping share the same request, so they also share the
 * busy state and the error.
 */
import { useState, type ReactElement } from 'react'
import { StyleSheet } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Adventure } from '@/core/api/records/activity'
import { percentOf, shortHours } from '@/core/format/figures'
import { amountText, readAmount, readWholeNumber } from '@/core/format/money'
import { AmountField } from '@/core/ui/AmountField'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Field } from '@/core/ui/Field'
import { FieldRow } from '@/core/ui/FieldRow'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { Locked } from '@/core/ui/locked'
import { Prose } from '@/core/ui/Prose'
import { space, type } from '@/core/ui/theme'
import { ActionError } from '@/entities/person/ActionError'
import { ADVENTURE_HOST_FEE_BPS, ADVENTURE_RELEASE_AFTER_MS, formatKes } from '@/rules'

/**
 * Kept as raw text so that half-typed input survives; it is turned into numbers when saving.
 */
type Typed = { classes: string; price: string; days: string }

/** Lets a host sell several dates at once, change that, or stop it. */
export function PackSettings({ a: { id, pack } }: { a: Adventure }) {
  const { change, busy, error, failure, clearError } = useChange('activity')
  const [typed, setTyped] = useState<Typed | null>(null)
  // Every edit, opening and closing passes through here, so an earlier error does not linger
  // beside changed input.
  const write = (next: Typed | null) => {
    clearError()
    setTyped(next)
  }

  // Starts from the current pack, or from blank fields when there is none.
  const edit = () =>
    write({
      classes: pack ? String(pack.classes) : '',
      price: amountText(pack?.price.baseCents),
      days: pack ? String(pack.validDays) : '',
    })
  // Sends the three values together, since they describe one pack; three nulls are how "Stop
  // selling" clears it. The second function empties typed, which brings the summary back after a
  // save.
  const send = (classes: number | null, cents: number | null, days: number | null) =>
    change(
      () =>
        api('PATCH', at`/adventures/${id}`, {
          pack_classes: classes,
          pack_price_cents: cents,
          pack_valid_days: days,
        }),
      () => setTyped(null),
    )

  // Above the buttons, which are in sight when one of them is pressed.
  const refusal = <ActionError error={error} failure={failure} />
  // The form is tested before the pack, so while a host edits an existing pack its summary and
  // "Stop selling" are out of the way.
  return (
    <Card style={styles.card}>
      <Heading>{`🎫 Class pack${pack ? ` · ${pack.label}` : ''}`}</Heading>
      {typed ? (
        <PackForm
          typed={typed}
          onType={write}
          refusal={refusal}
          busy={busy}
          onSave={() =>
            void send(
              readWholeNumber(typed.classes) ?? 0,
              readAmount(typed.price) ?? 0,
              readWholeNumber(typed.days) ?? 0,
            )
          }
        />
      ) : pack ? (
        <>
          <Prose style={type.bodyS}>
            {`${formatKes(pack.price.baseCents)} · ${pack.holders ?? 0} running · you’re paid each pack ${shortHours(ADVENTURE_RELEASE_AFTER_MS)} after it ends, less ZUVO’s ${percentOf(ADVENTURE_HOST_FEE_BPS)}.`}
          </Prose>
          {refusal}
          <FieldRow>
            <Button variant="secondary" title="Change" onPress={edit} />
            <Button
              variant="secondary"
              title="Stop selling"
              loading={busy}
              onPress={() => void send(null, null, null)}
            />
          </FieldRow>
        </>
      ) : (
        <>
          <Prose style={type.bodyS}>
            Let regulars buy several dates at once, e.g. 8 classes to use within 60 days.
          </Prose>
          <Button variant="secondary" title="Set up a class pack" onPress={edit} />
        </>
      )}
    </Card>
  )
}

type PackFormProps = {
  typed: Typed
  /** Null closes the form. */
  onType: (typed: Typed | null) => void
  /**
   * Built by the parent because the summary shows the same error; the form only decides where it
   * stands.
   */
  refusal: ReactElement
  /**
   * Locks the fields and marks Save as loading while the request runs.
   */
  busy: boolean
  onSave: () => void
}

/**
 * Each field hands up a full copy with one value replaced, so the other two entries are kept.
 */
function PackForm({ typed, onType, refusal, busy, onSave }: PackFormProps) {
  // All three must be readable before Save works. That is why the zeros that PackSettings falls
  // back on when saving are not sent in place of unreadable input. Whether the numbers make a
  // sensible pack is not checked here; a refusal of the request appears above the buttons.
  const canRead =
    readAmount(typed.price) !== undefined &&
    readWholeNumber(typed.classes) !== undefined &&
    readWholeNumber(typed.days) !== undefined
  // The length limits count characters: two allow at most 99 classes, three at most 999 days.
  return (
    <Fields>
      <Locked value={busy}>
        <FieldRow>
          <Field
            label="Classes"
            placeholder="8"
            keyboardType="number-pad"
            maxLength={2}
            value={typed.classes}
            onChangeText={(classes) => onType({ ...typed, classes })}
          />
          <AmountField
            label="Price (KES)"
            placeholder="4000"
            maxLength={7}
            value={typed.price}
            onChangeText={(price) => onType({ ...typed, price })}
          />
        </FieldRow>
        <Field
          label="Use within (days)"
          placeholder="60"
          keyboardType="number-pad"
          maxLength={3}
          value={typed.days}
          onChangeText={(days) => onType({ ...typed, days })}
        />
      </Locked>
      {refusal}
      <FieldRow>
        <Button title="Save pack" loading={busy} disabled={!canRead} onPress={onSave} />
        <Button variant="secondary" title="Cancel" onPress={() => onType(null)} />
      </FieldRow>
    </Fields>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
})
