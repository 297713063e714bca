import { useEffect, useState } from 'react'

import type { BookingStatus } from '@/core/api/records/booking'
import { useTellsItself } from '@/core/realtime/toldOnScreen'
import { MINUTE_MS } from '@/rules'

/**
 * Keeps the push that says "Booking confirmed" off the page where people have just read that. What comes
 * later is to reach them here, too: they are reminded of what costs them money.
 */
export function useTellsOfConfirmation(id: string, justPaid: boolean, status?: BookingStatus) {
  const [isRecent, setRecent] = useState(justPaid)
  if (status === 'pending_payment' && !isRecent) setRecent(true)
  const isTold = isRecent && (!status || status === 'confirmed')
  useEffect(() => {
    if (!isTold) return
    const timer = setTimeout(() => setRecent(false), MINUTE_MS)
    return () => clearTimeout(timer)
  }, [isTold])
  useTellsItself(isTold ? `/booking/${id}` : undefined)
}
