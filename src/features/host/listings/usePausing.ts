import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'

import { errorMessage } from '@/core/api/errorMessage'
import type { OwnListing } from '@/core/api/records/listing'

import { pauseOrResume } from '../pauseOrResume'

/** Pauses places and brings them back, each by itself: none waits for another on a slow line. */
export function usePausing() {
  const client = useQueryClient()
  // The state below is only drawn later: two presses at once would both find nothing running.
  const running = useRef(new Set<string>())
  const [busy, setBusy] = useState<readonly string[]>([])
  const [errors, setErrors] = useState<Readonly<Partial<Record<string, string>>>>({})
  const setError = (id: string, error?: string) =>
    setErrors((others) => ({ ...others, [id]: error }))

  const toggle = async (listing: OwnListing) => {
    const { id } = listing
    if (running.current.has(id)) return
    running.current.add(id)
    setBusy([...running.current])
    setError(id)
    await pauseOrResume(client, listing).catch((reason: unknown) =>
      setError(id, errorMessage(reason)),
    )
    running.current.delete(id)
    setBusy([...running.current])
  }

  return {
    toggle: (listing: OwnListing) => void toggle(listing),
    isBusy: (id: string) => busy.includes(id),
    /** Why it didn't work with a place, until it is tried again. */
    errorOf: (id: string) => errors[id],
  }
}
