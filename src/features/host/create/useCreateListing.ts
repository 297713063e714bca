import { useQueryClient } from '@tanstack/react-query'
import { router, type Href } from 'expo-router'

import { useAction } from '@/core/actions/useAction'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { createOnce } from '@/core/forms/createOnce'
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

/** Creates the place once, whatever becomes of the answers, and goes on with it. */
export function useCreateListing() {
  const client = useQueryClient()
  const { refresh: refreshMe } = useAuth()
  const whenInFront = useWhenInFront()
  const { run, busy, error } = useAction()

  const find = async (sent: NewListingBody) => {
    const mine = await readAgain(client, myListingsQuery)
    return mine.find(
      ({ title, category, status, _count }) =>
        title === sent.title && category === sent.category && status === 'draft' && !_count?.images,
    )?.id
  }

  const submit = (body: NewListingBody) =>
    run(async () => {
      const { id, from } = await createOnce({ form: 'listing', path: '/listings', find }, body)
      if (from !== body) {
        showToast('Saved as you first sent it. Change the rest under Manage → Details.')
      }
      void refresh(client, 'listing', id)
      // Whoever lists a first place is a host from now on. The place is there without that, too.
      await refreshMe().catch(() => {})
      const next = nextStep(id, from.category)
      whenInFront(
        () => router.replace(next),
        () =>
          showToast('Saved under My listings.', {
            label: 'Go on',
            onPress: () => router.push(next),
          }),
      )
    })

  return { submit, busy, error }
}
