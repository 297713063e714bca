import { useQueryClient } from '@tanstack/react-query'
import { router, type Href } from 'expo-router'
import { useRef } from 'react'

import { useAction } from '@/core/actions/useAction'
import { api, ApiError, needReply } from '@/core/api/client'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { useAuth } from '@/core/session/AuthProvider'
import { showToast } from '@/core/ui/toast'
import { groupOf, type ListingCategory } from '@/rules'

import { myListingsQuery } from '../queries'
import type { NewListingBody } from './draft'

/** What is set up next, before the photos. */
function nextStep(id: string, category: ListingCategory): Href {
  const params = { id, fresh: '1' }
  switch (groupOf(category)) {
    case 'stays':
      return { pathname: '/owner/stay/[id]', params }
    case 'services':
      return { pathname: '/owner/services/[id]', params }
    case 'aircraft':
      return { pathname: '/owner/aircraft/[id]', params }
    default:
      return { pathname: '/owner/photos/[id]', params }
  }
}

const sameBody = (a: NewListingBody, b: NewListingBody) => JSON.stringify(a) === JSON.stringify(b)

/** Creates the place once, whatever becomes of the answers, and goes on with it. */
export function useCreateListing() {
  const client = useQueryClient()
  const { refresh: refreshMe } = useAuth()
  const whenInFront = useWhenInFront()
  const { run, busy, error } = useAction()
  /** Sent, and never answered: it may be there all the same. */
  const unsure = useRef<NewListingBody>(null)

  const findUnsure = async (sent: NewListingBody) => {
    const mine = await readAgain(client, myListingsQuery)
    return mine.find(
      ({ title, category, status, _count }) =>
        title === sent.title && category === sent.category && status === 'draft' && !_count?.images,
    )
  }

  const create = async (body: NewListingBody): Promise<string> => {
    const sent = unsure.current
    const found = sent && (await findUnsure(sent))
    if (found) {
      if (!sameBody(sent, body)) {
        showToast('Saved as you first sent it. Change the rest under Manage → Details.')
      }
      return found.id
    }
    try {
      return (await needReply(api<{ id: string }>('POST', '/listings', body))).id
    } catch (failure) {
      // A refusal is an answer.
      const isAnswered = failure instanceof ApiError && failure.status > 0
      unsure.current = isAnswered ? null : body
      throw failure
    }
  }

  const submit = (body: NewListingBody) =>
    run(async () => {
      const id = await create(body)
      void refresh(client, 'listing', id)
      // Whoever lists a first place is a host from now on. The place is there without that, too.
      await refreshMe().catch(() => {})
      whenInFront(() => router.replace(nextStep(id, body.category)))
    })

  return { submit, busy, error }
}
