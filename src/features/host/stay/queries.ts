import { queryOptions } from '@tanstack/react-query'

import { api, ApiError, at } from '@/core/api/client'
import type { StaySettings } from '@/core/api/records/staySettings'

/** How a home is let by the night; null while its host hasn't said. */
export const staySettingsQuery = (id: string) =>
  queryOptions({
    queryKey: ['stay-settings', id],
    queryFn: async () => {
      try {
        return await api<StaySettings | null>('GET', at`/listings/${id}/stay`)
      } catch (failure) {
        if (failure instanceof ApiError && failure.status === 404) return null
        throw failure
      }
    },
  })
