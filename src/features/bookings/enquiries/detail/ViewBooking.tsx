import { router } from 'expo-router'

import type { Enquiry } from '@/core/api/records/enquiry'
import { Button } from '@/core/ui/Button'

/** The way to what became of an accepted quote, once it is paid. */
export function ViewBooking({ e: { status, booking } }: { e: Enquiry }) {
  if (!booking || (status !== 'booked' && booking.status !== 'confirmed')) return null
  return (
    <Button
      variant="secondary"
      title={`View booking ${booking.bookingRef}`}
      onPress={() => router.push({ pathname: '/booking/[id]', params: { id: booking.id } })}
    />
  )
}
