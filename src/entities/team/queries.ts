import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { MyTeam } from '@/core/api/records/team'

export const myTeamsQuery = queryOptions({
  queryKey: ['teams'],
  queryFn: () => api<{ teams: MyTeam[] }>('GET', '/teams'),
})
