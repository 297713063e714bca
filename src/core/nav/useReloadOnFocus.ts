import { useOnFocus } from './useOnFocus'

type Load =
  { refetch: (options: { cancelRefetch: boolean }) => Promise<unknown> } | (() => Promise<unknown>)

/**
 * Loads these queries, or what these functions load, again each time the screen comes to the front.
 * What is on its way already will do. A failure leaves what is known.
 */
export const useReloadOnFocus = (...loads: readonly Load[]) =>
  useOnFocus(() => {
    for (const load of loads) {
      const again = typeof load === 'function' ? load() : load.refetch({ cancelRefetch: false })
      again.catch(() => {})
    }
  })
