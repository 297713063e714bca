/*
 * Loads the booking named in the address and shows the form with which one of its sides reports a
 * problem. What is typed lives in a form kept under the booking's id, photos live in the evidence
 * picker, and useReport sends both and opens the dispute. The kinds on offer depend on who is
 * looking and on the listing's category, and the chosen kind decides whether an amount is asked
 * for. One sentence about what is still missing holds back the button, and the fields are locked
 * while a report is on its way.
 */
import { useQuery } from '@tanstack/react-query'
import { useLocalSearchParams } from 'expo-router'
import { StyleSheet, Text, View } from 'react-native'

import type { Booking } from '@/core/api/records/booking'
import { endText } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { readAmount } from '@/core/format/money'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { PickedPhotos } from '@/core/photos/PickedPhotos'
import { useAuth } from '@/core/session/AuthProvider'
import { AmountField } from '@/core/ui/AmountField'
import { Button } from '@/core/ui/Button'
import { Choices } from '@/core/ui/Choices'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Heading } from '@/core/ui/Heading'
import { LoadState } from '@/core/ui/LoadState'
import { Locked } from '@/core/ui/locked'
import { Missing } from '@/core/ui/Missing'
import { Prose } from '@/core/ui/Prose'
import { Screen } from '@/core/ui/Screen'
import { colors, space, type } from '@/core/ui/theme'
import { useNow } from '@/core/ui/useNow'
import { bookingQuery } from '@/entities/booking/queries'
import {
  DISPUTE_SLA_HOURS,
  DISPUTE_TEXT_MIN,
  type DisputeType,
  EVIDENCE_MAX_PER_BATCH,
  isAircraftCategory,
} from '@/rules'

import { useEvidencePicker } from '../evidence/useEvidencePicker'
import { useReport } from './useReport'
import { TYPE_WORDS } from './words'

/**
 * The claim is kept as the text that was typed and read as an amount only on use, so a half-typed
 * number survives. Without a choice yet, chosen is absent.
 */
type Typed = { chosen?: DisputeType; description: string; claim: string }
const NOTHING_TYPED: Typed = { description: '', claim: '' }

/** Lets either side report what was wrong, as long as the money is held. */
export function RaiseDispute() {
  // Only the id comes with the address. The form therefore works from a link too, as the booking
  // is loaded here.
  const { bookingId } = useLocalSearchParams<{ bookingId: string }>()
  const booking = useQuery(bookingQuery(bookingId))
  return (
    <Screen edges={['bottom']}>
      <LoadState query={booking}>{(found) => <Report booking={found} />}</LoadState>
    </Screen>
  )
}

/**
 * Gives the first thing that is missing, the choice before the text, or undefined once both will
 * do. Length is measured after trimming, just as the text is trimmed before it is sent.
 */
function missingIn({ chosen, description }: Pick<Typed, 'chosen' | 'description'>) {
  if (!chosen) return 'Pick what happened.'
  return description.trim().length < DISPUTE_TEXT_MIN
    ? 'Describe what happened in a sentence.'
    : undefined
}

function Report({ booking }: { booking: Booking }) {
  const { id, listing, renterId } = booking
  const { me } = useAuth()
  const picker = useEvidencePicker(id, 'report')
  const { report, busy, error } = useReport(id, picker)
  // The name has to match the one useReport forgets after a success. If they differed, a report
  // that was sent would be offered again.
  const [{ chosen, description, claim }, change] = useKeptForm(`report ${id}`, NOTHING_TYPED)

  // Whoever isn't the booking's renter is treated as its host here, also while nobody is known to
  // be signed in.
  const isRenter = me?.id === renterId
  const isAircraft = listing !== null && isAircraftCategory(listing.category)
  // Kinds marked for renters are hidden from the host, and damage isn't offered for an aircraft. A
  // booking without a listing counts as no aircraft and keeps damage.
  const types = TYPE_WORDS.filter(
    ({ value, rentersOnly }) => (isRenter || !rentersOnly) && !(isAircraft && value === 'damage'),
  )
  // Looks among the kinds on offer, so the amount is asked for only when such a kind is chosen and
  // is about money.
  const asksAmount = types.some(({ value, asks }) => value === chosen && asks)
  // Three outcomes matter: 0 where no amount is asked for, the cents where the text can be read,
  // and undefined where it can't. A claim left over from another kind isn't even read.
  const claimedCents = asksAmount ? readAmount(claim) : 0
  // One hint at a time, in the order of the form: choice, description, amount, photos. An upload
  // still under way blocks too, since its id couldn't go along yet.
  const missing =
    missingIn({ chosen, description }) ??
    (claimedCents === undefined
      ? 'Check the amount.'
      : picker.uploading
        ? 'Your photos are still being sent.'
        : undefined)

  // The button is disabled while something is missing, so the check on chosen and the fallback to
  // 0 mainly satisfy the types. The key for photos is left out altogether when there are none.
  const submit = () => {
    const { ids } = picker
    if (!chosen) return
    void report({
      type: chosen,
      description: description.trim(),
      claimed_cents: claimedCents ?? 0,
      ...(ids.length > 0 && { photo_public_ids: ids }),
    })
  }

  // The lock spans the choices, fields and photos but not the foot. A change made during sending
  // would be lost, because the kept form and the picker are emptied once the report is through.
  return (
    <View style={styles.form}>
      <View>
        <Heading size="h2">{listing?.title}</Heading>
        <RefAndDeadline booking={booking} />
      </View>
      <Locked value={busy}>
        <Heading>What happened?</Heading>
        <Choices
          values={types.map(({ value }) => value)}
          labelOf={(value) => {
            // Searches the same list that the values came from, so a kind is found for each choice
            // that is drawn.
            const kind = types.find((one) => one.value === value)
            return `${kind?.icon}  ${kind?.label}`
          }}
          selected={chosen}
          onPick={(value) => change({ chosen: value })}
        />
        <Field
          label="Describe what happened *"
          placeholder={`Be specific: what, where, when. At least ${DISPUTE_TEXT_MIN} characters.`}
          multiline
          maxLength={2000}
          value={description}
          onChangeText={(text) => change({ description: text })}
        />
        {asksAmount ? (
          <AmountField
            label="How much are you claiming? (KES)"
            placeholder="0"
            hint={
              isRenter
                ? 'For a refund, enter what you want back.'
                : 'Repair or replacement cost. Add quotes in the thread.'
            }
            value={claim}
            onChangeText={(text) => change({ claim: text })}
          />
        ) : null}
        <View style={styles.photos}>
          <Heading>Photos</Heading>
          <Text style={type.caption}>
            {`Show what happened (up to ${EVIDENCE_MAX_PER_BATCH}). Your handover/return photos and condition records are added to the case automatically.`}
          </Text>
        </View>
        <PickedPhotos picker={picker} />
      </Locked>
      <View style={styles.foot}>
        <ErrorText>{error}</ErrorText>
        <Missing>{missing}</Missing>
        <Button
          title="Submit dispute"
          loading={busy}
          disabled={missing !== undefined}
          onPress={submit}
        />
        <Prose style={styles.note}>
          {`Funds stay frozen until ZUVO decides. Disputes are reviewed within ${DISPUTE_SLA_HOURS} hours.`}
        </Prose>
      </View>
    </View>
  )
}

/**
 * A booking without a release date shows its reference alone. The deadline is the moment the funds
 * are released, since a report is possible only while they are held.
 */
function RefAndDeadline({ booking: { bookingRef, fundsReleaseAt } }: { booking: Booking }) {
  // A ticking clock keeps the wording of the deadline right while the form stays open.
  const now = useNow(60_000)
  const deadline = fundsReleaseAt && `report before ${endText(now, fundsReleaseAt)}`
  return <Prose style={type.caption}>{joined(bookingRef, deadline)}</Prose>
}

/**
 * The growing form together with the automatic top margin pushes the foot to the bottom when the
 * content is short.
 */
const styles = StyleSheet.create({
  form: { flexGrow: 1, gap: space.lg },
  photos: { gap: space.xs },
  foot: { marginTop: 'auto', gap: space.sm },
  note: { ...type.caption, textAlign: 'center', color: colors.muted },
})
