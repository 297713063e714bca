import { api, needReply } from '@/core/api/client'
import { isRefusal } from '@/core/api/refusal'

import type { Applicant } from './applicant'

/** Where the codes went; nothing is known of it when the answer got lost. */
type CodesSent = {
  channel?: 'sms' | 'email'
  sent_to?: string
  /** The address stands on another account that never confirmed it: a second code went there. */
  email_claim?: boolean
  email_sent_to?: string
}

export type Waiting = { applicant: Applicant; sent: CodesSent }

/**
 * Who waits for a code. Kept here from one step to the next, since an address would show the
 * password.
 */
let waiting: Waiting | null = null

export const whoWaits = () => waiting
export const stopWaiting = () => {
  waiting = null
}

/** Has codes sent. Who asks again too soon, after a look at the form, goes on with those they have. */
export async function sendCodes(applicant: Applicant) {
  const { phone, email, name } = applicant
  const last = waiting?.applicant
  const earlier = last?.phone === phone && last.email === email ? waiting?.sent : undefined
  try {
    const request = api<CodesSent>('POST', '/auth/register/start', { phone, email, name })
    waiting = { applicant, sent: await needReply(request) }
  } catch (failure) {
    const goesOn = earlier !== undefined && isRefusal(failure, 'OTP_RESEND_TOO_SOON')
    // Where the answer got lost, codes may have been sent all the same.
    if (goesOn || !isRefusal(failure)) waiting = { applicant, sent: earlier ?? {} }
    if (!goesOn) throw failure
  }
}
