import { useQueryClient } from '@tanstack/react-query'
import type { ErrorBoundaryProps } from 'expo-router'
import { useEffect } from 'react'

import { reportError } from '@/core/crashMonitor'
import { LoadFailed } from '@/core/ui/LoadState'
import { Screen } from '@/core/ui/Screen'

const SAME_TROUBLE_MS = 10_000
let triedAgainAt = 0

/** Stands in place of a screen that broke while it was drawn. The rest of the app goes on. */
export function ScreenFailed({ error, retry }: ErrorBoundaryProps) {
  const client = useQueryClient()
  useEffect(() => reportError(error), [error])

  const tryAgain = () => {
    // Failed twice: then it may be what the server sent, which has to be fetched anew.
    if (Date.now() - triedAgainAt < SAME_TROUBLE_MS) client.removeQueries({ type: 'inactive' })
    triedAgainAt = Date.now()
    void retry()
  }
  return (
    <Screen>
      <LoadFailed error={error} onRetry={tryAgain} />
    </Screen>
  )
}
