import { api, at } from '@/core/api/client'
import type { FamilyInvite } from '@/core/api/records/family'
import { AnswerButtons } from '@/core/ui/AnswerButtons'
import { Notice } from '@/core/ui/Notice'
import { formatKes } from '@/rules'

import type { Answering } from './RequestCard'

type InvitationProps = { invite: FamilyInvite; answering: Answering }

/** Somebody would like to pay for the person. */
export function Invitation({ invite, answering }: InvitationProps) {
  const { id, payer_name, monthly_limit_cents: limit } = invite
  const { change, busy } = answering
  return (
    <Notice
      tone="forest"
      title={`${payer_name} wants to pay for your bookings`}
      text={`${limit === null ? '' : `Up to ${formatKes(limit)} a month. `}They’ll see what you book with it and can change the limits.`}
    >
      <AnswerButtons
        yes="Accept"
        busy={busy}
        onAnswer={(answer) => change(() => api('POST', at`/family/invites/${id}/${answer}`))}
      />
    </Notice>
  )
}
