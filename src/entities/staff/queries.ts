import { queryOptions } from '@tanstack/react-query'

import { api } from '@/core/api/client'
import type { AttendantGate, ManagerInvite } from '@/core/api/records/staff'

/** Whose places the person runs, or is invited to run. */
export const managerInvitesQuery = queryOptions({
  queryKey: ['team-mine'],
  queryFn: () => api<ManagerInvite[]>('GET', '/team/mine'),
})

/** Where the person lets renters in. */
export const gatesQuery = queryOptions({
  queryKey: ['attendant-gates'],
  queryFn: () => api<AttendantGate[]>('GET', '/attendant/listings'),
})
