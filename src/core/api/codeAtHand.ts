import { isRefusal } from './refusal'

/**
 * Waits until somebody has a one-time code. "Too soon" means that they have one already, since only
 * its answer got lost or the app was closed in between: then there is no reply.
 */
export const codeAtHand = <Reply>(sending: Promise<Reply>): Promise<Reply | null> =>
  sending.catch((failure: unknown) => {
    if (isRefusal(failure, 'OTP_RESEND_TOO_SOON')) return null
    throw failure
  })
