import type { CurrentUser } from '@/core/api/records/user'

/** Whether somebody still has to prove who they are, and nobody is checking it yet. */
export const lacksId = ({ kyc_status: status }: Pick<CurrentUser, 'kyc_status'>) =>
  status !== 'verified' && status !== 'pending'
