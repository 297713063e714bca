import { useRef } from 'react'

import { api } from '@/core/api/client'
import { isRefusal } from '@/core/api/refusal'

/**
 * Adds people to a list on which each stands once. `twice` is how the server refuses those who are on
 * it: when it does so to what was sent before, only the first answer had got lost.
 */
export function useAdding(path: string, twice: string) {
  const unanswered = useRef<string>(undefined)
  return async (person: object) => {
    const sent = JSON.stringify(person)
    try {
      await api('POST', path, person)
    } catch (failure) {
      const isOn = isRefusal(failure, twice) && unanswered.current === sent
      unanswered.current = isRefusal(failure) ? undefined : sent
      if (!isOn) throw failure
    }
  }
}
