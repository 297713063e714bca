/*
 * Sends a report so that trying again after a lost answer doesn't make a second dispute, then
 * clears the form and opens the dispute. Creation goes through createOnce, which can look up a
 * dispute that exists already and says which body it was made from. Where that body is an earlier
 * one, the differences become a kept message and the remaining photos are passed on. This has to
 * happen before the picker and the form are emptied.
 */
import { useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'

import { useAction } from '@/core/actions/useAction'
import { at } from '@/core/api/client'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { createOnce } from '@/core/forms/createOnce'
import { forgetForm, keepForm } from '@/core/forms/keptForms'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { useAuth } from '@/core/session/AuthProvider'
import { tell } from '@/core/ui/dialog'
import { bookingDisputeQuery } from '@/entities/booking/queries'
import { formatKes, type DisputeType } from '@/rules'

import { passOnPhotos, type useEvidencePicker } from '../evidence/useEvidencePicker'
import { disputeQuery } from './queries'
import { disputeTypeLabel } from './words'

/**
 * Both what is sent and what sinceThen compares. Photos aren't part of that comparison, as they
 * are passed on separately.
 */
type ReportBody = {
  type: DisputeType
  description: string
  claimed_cents: number
  photo_public_ids?: string[]
}

/** What has been changed since a report was sent, as a message that can follow it. */
const sinceThen = (sent: ReportBody, now: ReportBody) =>
  [
    now.type !== sent.type && disputeTypeLabel(now.type),
    now.description !== sent.description && now.description,
    now.claimed_cents !== sent.claimed_cents && `I claim ${formatKes(now.claimed_cents)}.`,
  ]
    .filter(Boolean)
    .join('\n')

/** Reports a problem with a booking, once, and opens the dispute about it. */
export function useReport(bookingId: string, picker: ReturnType<typeof useEvidencePicker>) {
  const client = useQueryClient()
  const { me } = useAuth()
  const whenInFront = useWhenInFront()
  const { run, busy, error } = useAction()

  /** There is one at most. */
  const own = async () => {
    // Both reads go past what is cached, since a dispute made by a try without an answer wouldn't
    // be there. It counts as one's own only if its first message, the report, is by the person
    // signed in.
    const about = await readAgain(client, bookingDisputeQuery(bookingId))
    const dispute = about && (await readAgain(client, disputeQuery(about.id)))
    return dispute && dispute.messages[0]?.authorId === me?.id ? [dispute] : []
  }

  const report = (body: ReportBody) =>
    run(async () => {
      const form = `report ${bookingId}` as const
      const path = at`/bookings/${bookingId}/dispute`
      const { id, from } = await createOnce({ form, path, own, isIt: () => true }, body)
      // Compared by identity: another object means that an earlier try is what got through. With
      // 150 sent and 1,500 typed since, the message becomes a single line claiming KES 1,500.
      if (from !== body) {
        const text = sinceThen(from, body)
        // Kept under the dispute's id, where the page opened below finds it as text ready to send.
        await keepForm(`message ${id}`, { typed: { text } })
        await passOnPhotos(bookingId, from.photo_public_ids)
        await tell(
          'Your first try got through',
          'It was reported as you had it then. What you have changed since is ready as a message: press Send, and it is part of the dispute.',
        )
      }
      // Reached only after the report is known to exist. A failure before this leaves the text and
      // photos in place for another try.
      await picker.reset()
      await forgetForm(form)
      // Not waited for, so a slow read of the booking doesn't delay the way to the dispute.
      void refresh(client, 'booking', bookingId)
      // Replacing takes the form out of the history, so going back doesn't return to it. If
      // something else is in front, this waits until the form is there again.
      whenInFront(() => router.replace({ pathname: '/dispute/[id]', params: { id } }))
    })

  return { report, busy, error }
}
