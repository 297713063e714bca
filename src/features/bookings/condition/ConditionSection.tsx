import { useQuery } from '@tanstack/react-query'
import { router } from 'expo-router'
import { StyleSheet, Text } from 'react-native'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { Booking } from '@/core/api/records/booking'
import type { BookingCondition } from '@/core/api/records/condition'
import { haptics } from '@/core/device/haptics'
import { Button } from '@/core/ui/Button'
import { Caption } from '@/core/ui/Caption'
import { Card } from '@/core/ui/Card'
import { isSure } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Prose } from '@/core/ui/Prose'
import { colors, space, type } from '@/core/ui/theme'
import { conditionQuery } from '@/entities/booking/queries'
import type { ConditionRecordType } from '@/rules'

import { mayRelease, nextStep, showsRecords, statusLine, wordFor } from './conditionState'

type ConditionSectionProps = {
  booking: Booking
  /** Anyone but its renter. */
  isOwner: boolean
}

/** Where the photos of a car or venue stand, and what is to be done about them next. */
export function ConditionSection({ booking, isOwner }: ConditionSectionProps) {
  const { id, status } = booking
  const isShown = showsRecords(booking)
  const { data } = useQuery({ ...conditionQuery(id), enabled: isShown })
  if (!isShown || !data) return null

  const { checkout, return: returned } = data
  return (
    <Card style={styles.card}>
      <Caption>CONDITION RECORD</Caption>
      <Prose style={type.body}>{statusLine(data)}</Prose>
      <NextStep condition={data} booking={booking} isOwner={isOwner} />
      {checkout?.signed || returned ? (
        <Button
          variant="text"
          title="View photos"
          onPress={() => open(id, returned ? 'return' : 'checkout')}
        />
      ) : null}
      {isOwner && mayRelease(data, booking) ? <ReleaseButton bookingId={id} /> : null}
      {status === 'completed' && !returned && !booking.fundsReleasedAt ? (
        <Text style={styles.warning}>Payout waits for a signed return record.</Text>
      ) : null}
    </Card>
  )
}

const open = (id: string, type: ConditionRecordType) =>
  router.push({ pathname: '/condition/[id]', params: { id, type } })

type NextStepProps = ConditionSectionProps & { condition: BookingCondition }

function NextStep({ condition, booking, isOwner }: NextStepProps) {
  const step = nextStep(condition, booking.status)
  // Whoever has their money has nothing left to do.
  if (!step || booking.fundsReleasedAt) return null
  const { type: record, taken } = step
  if (!isOwner && !taken) {
    return <Text style={type.caption}>{`Waiting for the owner’s ${record} photos`}</Text>
  }
  const title = !isOwner
    ? `✍️ Review & sign ${record} photos`
    : taken
      ? 'Get renter’s signature'
      : `📸 ${wordFor(condition.group, record)} photos`
  return <Button variant="secondary" title={title} onPress={() => open(booking.id, record)} />
}

/** Pays the owner and returns the deposit before the time for complaints is over. */
function ReleaseButton({ bookingId }: { bookingId: string }) {
  const { change, busy, error } = useChange('booking', bookingId)

  const release = async () => {
    const sure = await isSure({
      title: 'Release now?',
      message: 'You won’t be able to raise a damage dispute afterwards.',
      yes: 'Release',
      harmless: true,
    })
    if (!sure) return
    await change(async () => {
      await api('POST', at`/bookings/${bookingId}/release-now`)
      haptics.success()
    })
  }

  return (
    <>
      <ErrorText>{error}</ErrorText>
      <Button title="Release deposit & payout now" loading={busy} onPress={() => void release()} />
    </>
  )
}

const styles = StyleSheet.create({
  card: { gap: space.sm },
  warning: { ...type.caption, color: colors.amber },
})
