import { staysAsItIs } from '@/core/cache/scrolled'

import { useOnFocus } from './useOnFocus'

type Answer = {
  data?: unknown
  error?: unknown
  refetch: (options: { cancelRefetch: boolean }) => Promise<unknown>
}
type Load = Answer | (() => Promise<unknown>)

/**
 * Loads these queries, or what these functions load, again each time the screen comes to the front.
 * What is on its way already will do. A failure leaves what is known, and a list that people have
 * scrolled through stays as it is.
 */
export const useReloadOnFocus = (...loads: readonly Load[]) =>
  useOnFocus(() => {
    for (const load of loads) {
      if (typeof load === 'function') load().catch(() => {})
      else if (!staysAsItIs(load)) load.refetch({ cancelRefetch: false }).catch(() => {})
    }
  })
