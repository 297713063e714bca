import { useLocalSearchParams } from 'expo-router'
import { useRef } from 'react'

import { api, at } from '@/core/api/client'
import type { Match } from '@/core/api/records/match'
import { CodeScanner } from '@/core/device/CodeScanner'
import { safeBack } from '@/core/nav/returnTrips'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { showToast } from '@/core/ui/toast'

import { useSteps } from '../useSteps'

const leave = () => safeBack('/teams')

/** A player scans the code on the phone of whoever runs the match, and is in. */
export function ScanTeamQr() {
  const { id } = useLocalSearchParams<{ id: string }>()
  const steps = useSteps(id)
  const whenInFront = useWhenInFront()
  // One in view is read many times before it is drawn that one was taken.
  const isTaken = useRef(false)

  const read = (qr: string) => {
    if (isTaken.current) return
    isTaken.current = true
    const step = {
      send: () => api('POST', at`/matches/${id}/checkin`, { qr }),
      isDone: ({ checkedIn }: Match) => checkedIn,
    }
    void steps.run('scan', step, () => {
      showToast('You’re checked in ✅')
      whenInFront(leave)
    })
  }
  const tryAgain = () => {
    isTaken.current = false
    steps.clearError()
  }

  return (
    <CodeScanner
      reason="ZUVO needs the camera to scan your captain’s team QR."
      title="Point at your captain’s team QR"
      checking={steps.isRunning('scan')}
      error={steps.error}
      onScan={read}
      onTryAgain={tryAgain}
      onCancel={leave}
    />
  )
}
