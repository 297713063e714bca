import { useState } from 'react'

import { useChange } from '@/core/actions/useChange'
import { api, at } from '@/core/api/client'
import type { FamilyInvite } from '@/core/api/records/family'
import { formatKes } from '@/core/format'
import { AnswerButtons, type Answer } from '@/core/ui/AnswerButtons'
import { Notice } from '@/core/ui/Notice'

/** Somebody would like to pay for the person. */
export function Invitation({ invite }: { invite: FamilyInvite }) {
  const { id, payer_name, monthly_limit_cents: limit } = invite
  const { change, busy, error } = useChange('family')
  const [pressed, setPressed] = useState<Answer>()
  const answer = (given: Answer) => {
    setPressed(given)
    void change(() => api('POST', at`/family/invites/${id}/${given}`))
  }
  return (
    <Notice
      tone="forest"
      title={`${payer_name} wants to pay for your bookings`}
      text={`${limit === null ? '' : `Up to ${formatKes(limit)} a month. `}They’ll see what you book with it and can change the limits.`}
    >
      <AnswerButtons yes="Accept" busy={busy && pressed} error={error} onAnswer={answer} />
    </Notice>
  )
}
