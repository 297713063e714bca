import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { TeamRole } from '@/rules'

export type MyTeam = { id: string; name: string; myRole: TeamRole }

export const myTeamsQuery = queryOptions({
  queryKey: ['teams'],
  queryFn: () => api<{ teams: MyTeam[] }>('GET', '/teams'),
})
