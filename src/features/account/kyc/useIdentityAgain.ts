import { useQueryClient } from '@tanstack/react-query'

import { useAuth } from '@/core/session/AuthProvider'

import { kycStatusQuery } from './queries'

/** Reads again where the check stands, and what the person may book and list by now. */
export function useIdentityAgain() {
  const client = useQueryClient()
  const { refresh } = useAuth()
  return async () => {
    await Promise.all([
      client.invalidateQueries({ queryKey: kycStatusQuery.queryKey }),
      refresh().catch(() => {}),
    ])
  }
}
