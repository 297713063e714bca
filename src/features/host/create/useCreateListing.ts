/*
 * Turns a filled-in draft into a listing on the server and leads the host to the next step of
 * setting it up. `submit` reads the draft and hands it to `create`, which compares what the
 * listing was made from with what is wanted now. Where they differ in something that can't be
 * changed, the host chooses between a new listing and the first one. Only then are the caches
 * refreshed and the next screen opened.
 */
import { useQueryClient } from '@tanstack/react-query'
import { router, type Href } from 'expo-router'

import { useAction } from '@/core/actions/useAction'
import type { OwnListing } from '@/core/api/records/listing'
import { readAgain } from '@/core/cache/readAgain'
import { refresh } from '@/core/cache/refresh'
import { countOf } from '@/core/format/figures'
import { createOnce } from '@/core/forms/createOnce'
import { keepForm } from '@/core/forms/keptForms'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { useAuth } from '@/core/session/AuthProvider'
import { isSure } from '@/core/ui/dialog'
import { showToast } from '@/core/ui/toast'
import { CATEGORY_LABEL, groupOf, type ListingCategory } from '@/rules'

import { myListingsQuery } from '../queries'
import { saveDetails } from '../saveDetails'
import { detailsIn, readDraft, type Draft, type NewListingBody } from './draft'

/** What is set up next, before the photos. */
function nextStep(id: string, category: ListingCategory): Href {
  const params = { id, fresh: '1' }
  // Stays, services and aircraft have a screen of their own before the photos. Other groups, such
  // as the 'sports' of a pitch, go straight to the photos.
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

/** What of a place that is there isn't as wanted and can't be changed, in words. */
function fixedIn(made: NewListingBody, wanted: NewListingBody): string | undefined {
  // The order matters: `create` saves the typed details only if the category is the same, so the
  // later messages can say that the rest is as it is now, and the first one can't.
  const { category, latitude, longitude, capacity } = made
  if (category !== wanted.category) {
    return `It’s listed as “${CATEGORY_LABEL[category]}”, with what you had typed then. What kind of place it is can’t be changed.`
  }
  if (latitude !== wanted.latitude || longitude !== wanted.longitude) {
    return 'It’s as you have it now, but pinned where you first pinned it. That can’t be changed.'
  }
  // Only for aircraft is a different capacity beyond repair. If 4 seats were sent first and 6 are
  // wanted now, the message names the 4.
  return groupOf(category) === 'aircraft' && capacity !== wanted.capacity
    ? `It’s as you have it now, but with ${countOf(capacity ?? 0, 'seat')}. That can’t be changed.`
    : undefined
}

const wantsAnew = (problem: string) =>
  isSure({
    title: 'Your first try got through',
    message: `${problem} If you list it anew, nobody else sees the first one.`,
    yes: 'List it anew',
    no: 'Go on with the first one',
    harmless: true,
  })

/** Creates the place once, whatever becomes of the answers, and goes on with it. */
export function useCreateListing() {
  const client = useQueryClient()
  // Renamed because `refresh` is already the cache helper in this module.
  const { refresh: refreshMe } = useAuth()
  const whenInFront = useWhenInFront()
  const { run, busy, error } = useAction()

  // Needs both forms of the same input: `detailsIn` works on the typed text, `fixedIn` on the body
  // read from it.
  const create = async (draft: Draft, body: NewListingBody) => {
    const correct = async (id: string, made: NewListingBody) => {
      // Saved even if the pin has moved, so going on with the first listing loses none of the
      // other changes. Details typed for another kind of place are not put on it.
      if (made.category === body.category) await saveDetails(client, id, detailsIn(draft))
      // True only if nothing fixed differs. With the same category but a moved pin, the details
      // are saved and this is still false.
      return fixedIn(made, body) === undefined
    }
    const creation = {
      form: 'listing',
      path: '/listings',
      own: () => readAgain(client, myListingsQuery),
      // A listing passes for the one sent if title and category agree and it is still a draft
      // without images. A missing `_count` is taken as no images.
      isIt: ({ title, category, status, _count }: OwnListing, sent: NewListingBody) =>
        title === sent.title && category === sent.category && status === 'draft' && !_count?.images,
      correct,
    } as const
    const first = await createOnce(creation, body)
    // `first.from` can differ from `body` when an earlier try got through and the form was changed
    // after it.
    const problem = fixedIn(first.from, body)
    if (!problem) return first
    if (await wantsAnew(problem)) return createOnce(creation, body)
    // Reached only when the host goes on with a first listing that differs from the form. It is
    // awaited, so if it fails, `submit` stops before it moves on.
    await keepForm('listing', { typed: undefined })
    return first
  }

  const submit = (draft: Draft) =>
    run(async () => {
      const body = readDraft(draft)
      if (!body) return
      const { id, from } = await create(draft, body)
      // Not awaited, so the next screen doesn't wait for the lists to load.
      void refresh(client, 'listing', id)
      // Whoever lists a first place is a host from now on. The place is there without that, too.
      await refreshMe().catch(() => {})
      // Goes by the category the listing really has. If the first try made a stay and the form now
      // says pitch, going on with the first one leads to the stay's screen.
      const next = nextStep(id, from.category)
      // The first callback replaces this screen, so going back doesn't return to a form already
      // sent. The second navigates nowhere by itself and offers the step in a toast.
      whenInFront(
        () => router.replace(next),
        () =>
          showToast('Saved under My listings.', {
            label: 'Go on',
            // Pushed, not replaced, so that the screen the host has moved on to stays in the
            // history.
            onPress: () => router.push(next),
          }),
      )
    })

  return { submit, busy, error }
}
