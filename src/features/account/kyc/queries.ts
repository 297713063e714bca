import { queryOptions } from '@tanstack/react-query'

import { api, needReply } from '@/core/api/client'
import type { KycStatus } from '@/core/api/records/identity'

/** Whether ZUVO knows who somebody is, and that they may drive. */
export const kycStatusQuery = queryOptions({
  queryKey: ['kyc-status'],
  queryFn: () => needReply(api<KycStatus>('GET', '/kyc/status')),
})
