import { api, needReply } from '@/core/api/client'
import { codeAtHand } from '@/core/api/codeAtHand'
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

/** The number whose last code serves no more. */
let deadAt: string | null = null

export const noteDeadCode = ({ phone }: Applicant) => {
  stopWaiting()
  deadAt = phone
}

export async function sendNewCodes(applicant: Applicant): Promise<Waiting> {
  const { phone, email, name } = applicant
  const request = api<CodesSent>('POST', '/auth/register/start', { phone, email, name })
  const sent = await needReply(request)
  deadAt = null
  return (waiting = { applicant, sent })
}

/**
 * Has codes sent. Who asks again too soon goes on with those they have: after a look at the form, or
 * once the app was closed behind the message with the code.
 */
export async function sendCodes(applicant: Applicant) {
  const last = waiting?.applicant
  const isSame = last?.phone === applicant.phone && last.email === applicant.email
  const mayHaveCodes = deadAt !== applicant.phone && (isSame || !last)
  const earlier = { applicant, sent: (isSame && waiting?.sent) || {} }
  try {
    const sending = sendNewCodes(applicant)
    if (!(await (mayHaveCodes ? codeAtHand(sending) : sending))) waiting = earlier
  } catch (failure) {
    if (!isRefusal(failure)) {
      // Codes may have been sent, and only the answer got lost.
      deadAt = null
      waiting = earlier
    }
    throw failure
  }
}
