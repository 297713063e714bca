import { useLocalSearchParams } from 'expo-router'
import { useRef } from 'react'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import { CodeScanner } from '@/core/device/CodeScanner'
import { haptics } from '@/core/device/haptics'
import { safeBack } from '@/core/nav/returnTrips'
import { showToast } from '@/core/ui/toast'

import { take } from '../step'

const leave = () => safeBack('/teams')

/** A player scans the code on the phone of whoever runs the match, and is in. */
export function ScanTeamQr() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const { change, busy, error, clearError } = useChange('match', id)
  // One in view is read many times before it is drawn that one was taken.
  const isTaken = useRef(false)

  const read = (qr: string) => {
    if (isTaken.current) return
    isTaken.current = true
    const send = () => api('POST', at`/matches/${id}/checkin`, { qr })
    void change(
      () =>
        take(id, { send, isDone: ({ checkedIn }) => checkedIn }).catch((failure: unknown) => {
          haptics.error()
          throw failure
        }),
      () => {
        haptics.success()
        showToast('You’re checked in ✅')
        leave()
      },
    )
  }
  const tryAgain = () => {
    isTaken.current = false
    clearError()
  }

  return (
    <CodeScanner
      reason="ZUVO needs the camera to scan your captain’s team QR."
      title="Point at your captain’s team QR"
      checking={busy}
      error={error}
      onScan={read}
      onTryAgain={tryAgain}
      onCancel={leave}
    />
  )
}
