import { StyleSheet, Text, View } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Booking, ServiceVisit } from '@/core/api/records/booking'
import { isWebPage, openTypedLink } from '@/core/device/links'
import { formatDate, formatTime } from '@/core/format/dates'
import { countOf } from '@/core/format/figures'
import { unbroken } from '@/core/format/lines'
import { forgetForm } from '@/core/forms/keptForms'
import { useKeptForm } from '@/core/forms/useKeptForm'
import { Button } from '@/core/ui/Button'
import { Chip } from '@/core/ui/Chip'
import { ErrorText } from '@/core/ui/ErrorText'
import { Field } from '@/core/ui/Field'
import { Fields } from '@/core/ui/Fields'
import { Heading } from '@/core/ui/Heading'
import { Locked } from '@/core/ui/locked'
import { space, type } from '@/core/ui/theme'
import { HOUR_MS, SERVICE_DELIVERY_CONFIRM_MS, SERVICE_DELIVERY_NOTE_MAX } from '@/rules'

const CONFIRM_HOURS = SERVICE_DELIVERY_CONFIRM_MS / HOUR_MS

type Handover = NonNullable<ServiceVisit['delivery']>

type DeliveryProps = {
  booking: Booking
  delivery: Handover
  isCustomer: boolean
}

/** Work that is handed over after an appointment: its link, and the customer's word that it is good. */
export function Delivery({ booking, delivery, isCustomer }: DeliveryProps) {
  const { id } = booking
  const { change, busy, error } = useChange('booking', id)
  const deliver = (work: Work) =>
    change(async () => {
      await api('POST', at`/bookings/${id}/deliver`, work)
      await forgetForm(formFor(id))
    })
  const confirm = () => change(() => api('POST', at`/bookings/${id}/confirm-delivery`))

  const canConfirm = isCustomer && booking.status === 'completed' && !booking.fundsReleasedAt
  return (
    <View style={styles.delivery}>
      <Heading>📦 Delivery</Heading>
      {delivery.deliveredAt ? (
        <>
          <Delivered delivery={delivery} />
          <Text style={type.caption}>{deliveredText(booking, delivery, isCustomer)}</Text>
        </>
      ) : (
        <Text style={type.body}>{dueText(booking, delivery, isCustomer)}</Text>
      )}
      <ErrorText>{error}</ErrorText>
      {!delivery.deliveredAt && !isCustomer ? (
        <HandOver bookingId={id} busy={busy} onSend={(work) => void deliver(work)} />
      ) : null}
      {delivery.deliveredAt && canConfirm ? (
        <Button title="All good — confirm delivery" loading={busy} onPress={() => void confirm()} />
      ) : null}
    </View>
  )
}

function Delivered({ delivery: { link, note } }: { delivery: Handover }) {
  return (
    <>
      {link && isWebPage(link) ? (
        <View style={styles.chips}>
          {/* Without an app that opens it, a link does nothing. */}
          <Chip
            label="Open the delivery ↗"
            onPress={() => void openTypedLink(link).catch(() => {})}
          />
        </View>
      ) : link ? (
        <Text selectable style={type.body}>
          {link}
        </Text>
      ) : null}
      {note ? <Text style={type.body}>{note}</Text> : null}
    </>
  )
}

type Work = { link: string; note?: string }

const formFor = (bookingId: string) => `delivery ${bookingId}` as const
const NOTHING_TYPED = { link: '', note: '' }

type HandOverProps = { bookingId: string; busy: boolean; onSend: (work: Work) => void }

function HandOver({ bookingId, busy, onSend }: HandOverProps) {
  // The link is copied in another app, behind which the phone may close this one.
  const [{ link, note }, change] = useKeptForm(formFor(bookingId), NOTHING_TYPED)
  return (
    <Fields>
      <Locked value={busy}>
        <Field
          label="Link to the photos / files"
          placeholder="https://…"
          autoCapitalize="none"
          autoCorrect={false}
          keyboardType="url"
          value={link}
          onChangeText={(text) => change({ link: text })}
        />
        <Field
          label="Note (optional)"
          placeholder="e.g. 42 edited photos"
          maxLength={SERVICE_DELIVERY_NOTE_MAX}
          value={note}
          onChangeText={(text) => change({ note: text })}
        />
      </Locked>
      <Button
        title="Mark as delivered"
        loading={busy}
        disabled={!/^https:\/\//i.test(link.trim())}
        onPress={() => onSend({ link: link.trim(), note: note.trim() || undefined })}
      />
    </Fields>
  )
}

/** "Due by Fri, 22 Jan", or as much as is known of it. */
function dueDay({ dueAt, days }: Handover, isCustomer: boolean): string {
  const what = isCustomer ? 'Due' : 'Deliver'
  if (dueAt) return `${what} by ${formatDate(dueAt)}`
  if (!days) return `${what} after the appointment`
  return `${what} by ${countOf(days, 'day')} after${isCustomer ? ' the appointment' : ''}`
}

function dueText(
  { status, fundsReleasedAt }: Booking,
  delivery: Handover,
  isCustomer: boolean,
): string {
  const { releaseAt } = delivery
  const due = dueDay(delivery, isCustomer)
  if (fundsReleasedAt) return `${due}. ${isCustomer ? 'The provider has' : 'You’ve'} been paid.`
  // While there is a dispute, the money waits for its end.
  if (status === 'disputed') return `${due}.`
  if (!releaseAt) {
    return isCustomer
      ? `${due}. The provider is paid only once it’s delivered.`
      : `${due} — you’re paid once it’s delivered.`
  }
  // Nobody checked in: the money doesn’t wait for the work for ever.
  const paidAt = unbroken(`${formatDate(releaseAt)} ${formatTime(releaseAt)}`)
  return isCustomer
    ? `${due}. The provider is paid ${paidAt} unless you report a problem.`
    : `${due}. You’re paid ${paidAt}, or ${CONFIRM_HOURS} hours after you deliver if that is sooner.`
}

function deliveredText(
  { status, fundsReleasedAt }: Booking,
  { deliveredAt, releaseAt }: Handover,
  isCustomer: boolean,
): string {
  const delivered = `Delivered ${formatDate(deliveredAt ?? '')}.`
  if (fundsReleasedAt) return `${delivered} The provider has been paid.`
  if (!releaseAt || status === 'disputed') return delivered
  const unless = isCustomer
    ? 'you confirm sooner or report a problem'
    : 'the customer confirms sooner or reports a problem'
  return `${delivered} The provider is paid ${formatDate(releaseAt)} ${formatTime(releaseAt)} unless ${unless}.`
}

const styles = StyleSheet.create({
  delivery: { gap: space.sm },
  chips: { flexDirection: 'row' },
})
