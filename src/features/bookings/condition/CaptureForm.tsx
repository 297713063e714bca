/*
 * Collects the photos and readings for a rental's condition record and submits them together. The
 * picker holds the photos by angle and the kept form holds the typed text; each render joins the
 * two and works out the first thing that is `missing`. Only when nothing is missing can the button
 * call `submit`, which sends one body and hands over a callback that clears both stores.
 * `TooEarly` adds a notice for checkouts and blocks nothing.
 */
import { useQuery } from '@tanstack/react-query'
import { StyleSheet, Text, View } from 'react-native'

import { dateAndTime } from '@/core/format/dates'
import { countOf, inHours } from '@/core/format/figures'
import { readWholeNumber } from '@/core/format/money'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { PhotosFailed } from '@/core/photos/PickedPhotos'
import { ShotRow } from '@/core/photos/ShotRow'
import { uploadConditionPhoto } from '@/core/photos/uploads'
import { usePhotoPicker } from '@/core/photos/usePhotoPicker'
import { Button } from '@/core/ui/Button'
import { Card } from '@/core/ui/Card'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Locked } from '@/core/ui/locked'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { space, type as text } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { bookingQuery } from '@/entities/booking/queries'
import { CHECKOUT_RECORD_FROM_MS, CONDITION_NOTES_MAX, FUEL_LEVELS, type FuelLevel } from '@/rules'

import type { RecordProps } from './ConditionScreen'
import { useConditionCall } from './useConditionCall'

/**
 * The odometer stays as typed text, so that unfinished or unreadable input survives and can be
 * corrected; `km` is worked out from it on each render.
 */
type Typed = { odometer: string; fuel?: FuelLevel; notes: string }
const NOTHING_TYPED: Typed = { odometer: '', notes: '' }

/** Lets the owner's side photograph the thing from every angle, and note what a photo can't tell. */
export function CaptureForm({ bookingId, type, condition: { group, angles } }: RecordProps) {
  // Booking and type are both in the key, so the checkout record of a booking doesn't share typed
  // text with a record of another type.
  const form = `condition ${bookingId} ${type}` as const
  // The phone may close the app behind its camera, where this form sends people.
  const [{ odometer, fuel, notes }, change] = useKeptForm(form, NOTHING_TYPED)
  const { call, busy, error } = useConditionCall(bookingId)
  const picker = usePhotoPicker({
    form: `condition:${bookingId}:${type}`,
    send: (image) => uploadConditionPhoto(bookingId, image),
    noCamera: 'Camera access is needed for condition photos.',
  })

  // A photo belongs to an angle through its `slot`, which `picker.add` is given below as the
  // angle's key.
  const shotOf = (angle: string) => picker.items.find(({ slot }) => slot === angle)
  // Follows the order of `angles`, with one entry for each, even where no photo exists.
  // `public_id` stays undefined until the shot has one, and `missing` relies on that to tell a
  // taken photo from a sent one.
  const photos = angles.map(({ key }) => ({ angle: key, public_id: shotOf(key)?.publicId }))
  // Undefined marks text that isn't a whole number and puts the error on the field. `missing` uses
  // `== null` to catch null as well, while a reading of 0 is accepted.
  const km = readWholeNumber(odometer)
  const isCar = group === 'car'
  const toTake = angles.filter(({ key }) => !shotOf(key)).length
  // The first gap wins, so people see one thing to do at a time. With 8 angles and 6 shots,
  // `toTake` is 2 and that is what is said; once all are taken, unsent photos come next, then the
  // odometer and the fuel level. Undefined is what enables the button.
  const missing =
    toTake > 0
      ? `${countOf(toTake, 'photo')} still to take.`
      : photos.some((photo) => !photo.public_id)
        ? picker.uploading
          ? 'Your photos are still being sent.'
          : 'Not all photos are sent yet.'
        : isCar && km == null
          ? 'Add what the odometer says.'
          : isCar && !fuel
            ? 'Pick the fuel level.'
            : undefined

  // The readings go along for cars only, and notes only if something other than spaces was typed.
  // `missing` has made sure by then that each photo has its `public_id`.
  const submit = () =>
    call(
      '',
      {
        type,
        photos,
        ...(notes.trim() && { notes: notes.trim() }),
        ...(isCar && { odometer_reading: km, fuel_level: fuel }),
      },
      () => {
        // Photos and typed text are kept under separate keys, so each has to be cleared by itself;
        // otherwise old entries could return when the form is opened again.
        void picker.reset()
        void forgetForm(form)
      },
    )

  return (
    <Locked value={busy}>
      <View style={styles.form}>
        {type === 'checkout' ? <TooEarly bookingId={bookingId} /> : null}
        <Text style={text.body}>
          Take every required angle. These photos protect you and the renter if anything is
          disputed.
        </Text>
        <View style={styles.angles}>
          {angles.map(({ key, label }) => (
            <ShotRow
              key={key}
              title={label}
              shot={shotOf(key)}
              isReplaceable
              onPress={() => void picker.add('camera', { slot: key })}
            />
          ))}
        </View>
        <PhotosFailed picker={picker} />
        {isCar ? (
          <>
            <Field
              label="Odometer (km)"
              placeholder="e.g. 47243"
              keyboardType="number-pad"
              maxLength={9}
              value={odometer}
              onChangeText={(text) => change({ odometer: text })}
              error={km === undefined ? 'Enter a whole number of kilometres.' : undefined}
            />
            <Choices
              label="Fuel level"
              values={FUEL_LEVELS}
              labelOf={(level) => level}
              selected={fuel}
              onPick={(level) => change({ fuel: level })}
            />
          </>
        ) : null}
        <Field
          label="Notes (optional)"
          placeholder="e.g. Small scratch on rear bumper — pre-existing"
          multiline
          maxLength={CONDITION_NOTES_MAX}
          value={notes}
          onChangeText={(text) => change({ notes: text })}
        />
        <ErrorText>{error}</ErrorText>
        <Missing>{missing}</Missing>
        <Button
          title="Submit & get renter’s signature"
          disabled={missing !== undefined}
          loading={busy}
          onPress={submit}
        />
      </View>
    </Locked>
  )
}

/** Said before somebody walks round the car eight times for nothing. */
function TooEarly({ bookingId }: { bookingId: string }) {
  const { data } = useQuery(bookingQuery(bookingId))
  const now = useNow(60_000)
  // Until the booking has loaded, an empty string is parsed, which makes `from` NaN.
  const from = Date.parse(data?.startDatetime ?? '') - CHECKOUT_RECORD_FROM_MS
  // Written as a negation on purpose of NaN: any comparison with it is false, so an unknown start
  // shows nothing. Turned round to `now >= from`, the check would let NaN through to
  // `dateAndTime`.
  if (!(now < from)) return null
  return (
    <Card>
      <Prose style={text.body}>
        {`Checkout photos can be taken from ${inHours(CHECKOUT_RECORD_FROM_MS)} before the start: ${dateAndTime(from)}.`}
      </Prose>
    </Card>
  )
}

const styles = StyleSheet.create({
  form: { gap: space.lg },
  angles: { gap: space.sm },
})
