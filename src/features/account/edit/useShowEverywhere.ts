import { useQueryClient } from '@tanstack/react-query'

import { useAuth } from '@/core/session/AuthProvider'

/**
 * Reads somebody's record again once they have changed it. Their name, photo and handle stand on
 * nearly every screen, so each is loaded anew when it is next seen, and nobody waits for that.
 */
export function useShowEverywhere() {
  const client = useQueryClient()
  const { refresh } = useAuth()
  return async () => {
    await refresh()
    void client.invalidateQueries()
  }
}
