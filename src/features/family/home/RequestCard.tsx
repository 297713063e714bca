import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'

import type { useChange } from '@/core/actions/useChange'
import { useOwnChange } from '@/core/actions/useOwnChange'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, at, postOnce } from '@/core/api/client'
import type { FamilyCard, FamilyRequest } from '@/core/api/records/family'
import { isRefusal } from '@/core/api/refusal'
import { readAgain } from '@/core/cache/readAgain'
import { formatTime, whenText } from '@/core/format/dates'
import { joined } from '@/core/format/lines'
import { AnswerButtons } from '@/core/ui/AnswerButtons'
import { ask, useTellWhile } from '@/core/ui/dialog'
import { ErrorText } from '@/core/ui/ErrorText'
import { Notice } from '@/core/ui/Notice'
import { Prose } from '@/core/ui/Prose'
import { type } from '@/core/ui/theme'
import { showToast } from '@/core/ui/toast'
import { PAYMENT_FAILURE } from '@/entities/payment/attempt'
import { formatKes } from '@/rules'

import { familyQuery } from '../queries'
import { reasonLabel } from '../words'
import { cardName } from './cardName'

type Method = 'card' | 'mpesa'

/** How the payer wants to pay for it, if they do. */
async function chooseMethod(request: FamilyRequest, card: FamilyCard | null) {
  const { member, listing, amount_cents } = request
  const fee = card ? ' (+ card fee by card)' : ''
  const answer = await ask<Method | 'cancel'>({
    title: `Pay ${formatKes(amount_cents)}?`,
    message: `${member ?? 'They'} · ${listing ?? 'a booking'}${fee}`,
    buttons: [
      ...(card ? [{ key: 'card', label: `Pay with ${cardName(card)}` } as const] : []),
      { key: 'mpesa', label: 'Pay with M-Pesa' },
      { key: 'cancel', label: 'Cancel', style: 'cancel' },
    ],
  })
  return answer === 'cancel' ? null : answer
}

/** Answers one thing at a time, and says above all of them why that failed. */
export type Answering = ReturnType<typeof useChange>

type RequestCardProps = {
  request: FamilyRequest
  card: FamilyCard | null
  answering: Answering
}

/** A booking that waits for the payer. */
export function RequestCard({ request, card, answering }: RequestCardProps) {
  const { id, status, member, amount_cents, listing, start, reason, expires_at } = request
  const client = useQueryClient()
  const change = useOwnChange(answering, status)
  const sendOnce = useSendOnce(`family request ${id}`)
  const [isAsked, setAsked] = useState(false)
  useTellWhile(
    isAsked && status === 'paying',
    'Check your phone',
    'Enter your M-Pesa PIN. The booking is confirmed as soon as it’s paid.',
  )

  /** What has become of an answer that the server may have had. */
  const findDecided = async () => {
    const { requests } = await readAgain(client, familyQuery)
    const now = requests.find((one) => one.id === id) ?? { status: 'over' }
    return now.status !== 'waiting' && now.status
  }
  const approve = async () => {
    const method = await chooseMethod(request, card)
    if (!method) return
    setAsked(method === 'mpesa')
    let isPaid = false
    const path = at`/family/requests/${id}/approve`
    await change(
      async () => {
        const found = await sendOnce({
          what: method,
          send: (wish) => postOnce<null>(path, { method }, wish),
          find: findDecided,
          // The prompt was cancelled: it waits for the payer again.
          isOver: async () => !(await findDecided()),
        })
        // By that press, or because it was given up before: how the server refuses it now tells.
        if (found === 'over') {
          await api('POST', path, { method }).catch((failure: unknown) => {
            if (isRefusal(failure) && !isRefusal(failure, 'REQUEST_CLOSED')) throw failure
          })
        }
        isPaid = !found && method === 'card'
      },
      () => {
        // It leaves the list, and nothing else would say so.
        if (isPaid) showToast(`You’ve paid ${formatKes(amount_cents)} for ${member ?? 'them'}`)
      },
    )
  }
  const decline = () =>
    change(() =>
      sendOnce({
        what: 'decline',
        send: () => api<null>('POST', at`/family/requests/${id}/decline`),
        find: findDecided,
      }),
    )

  const what = joined(listing ?? 'A booking', start && whenText(start))
  const failure = status === 'waiting' && request.failure_code
  return (
    <Notice
      tone="amber"
      title={`${member ?? 'Someone'} asks you to pay ${formatKes(amount_cents)}`}
      text={`${what} — ${reasonLabel(reason)}.`}
    >
      <Prose style={type.bodyS}>
        {status === 'paying'
          ? 'Waiting for your M-Pesa payment…'
          : `Decide by ${formatTime(expires_at)}, or the slot is released.`}
      </Prose>
      {failure ? (
        <ErrorText>
          {`${PAYMENT_FAILURE[failure]?.title ?? 'Payment didn’t go through'}. You can approve it again.`}
        </ErrorText>
      ) : null}
      {status === 'waiting' ? (
        <AnswerButtons
          yes="Approve"
          busy={answering.busy}
          onAnswer={(answer) => (answer === 'accept' ? approve() : decline())}
        />
      ) : null}
    </Notice>
  )
}
