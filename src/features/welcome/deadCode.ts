import { isRefusal } from '@/core/api/refusal'

/** Whether a one-time code is of no use any more, so that only a new one helps. */
export const isDeadCode = (failure: unknown) =>
  isRefusal(failure, 'OTP_EXPIRED') || isRefusal(failure, 'OTP_INVALIDATED')
