import type { CurrentUser } from '@/core/api/records/user'
import { ADVANCE_PAYOUT_FEE_BPS, advancePayout } from '@/rules'

/** Only owners pay for having their money at once. */
export const feeOf = (cents: number, { is_owner }: CurrentUser) =>
  is_owner && Number.isSafeInteger(cents * ADVANCE_PAYOUT_FEE_BPS)
    ? advancePayout(cents).feeCents
    : 0
