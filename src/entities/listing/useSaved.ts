import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'

import { track } from '@/core/analytics'
import { api } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { refresh } from '@/core/cache/refresh'
import { useT } from '@/core/i18n/language'
import { useAuth } from '@/core/session/AuthProvider'
import { showProblem, showToast } from '@/core/ui/toast'

import { savedIdsQuery, type SavedIds } from './queries'

export type SavedKind = 'listing' | 'adventure'

const listOf = (kind: SavedKind) => (kind === 'listing' ? 'listings' : 'adventures')

function withSaved(
  ids: SavedIds = { listings: [], adventures: [] },
  kind: SavedKind,
  id: string,
  saved: boolean,
): SavedIds {
  const list = listOf(kind)
  const others = ids[list].filter((other) => other !== id)
  return { ...ids, [list]: saved ? [...others, id] : others }
}

/** One queue for all hearts, so that the server gets quick taps in their order. */
const QUEUE = ['save-heart']

/** Whether a listing or an activity is in one of the person's lists, and the way in and out. */
export function useSaved(kind: SavedKind, id: string) {
  const { status } = useAuth()
  const client = useQueryClient()
  const t = useT()
  const { data: saved = false } = useQuery({
    ...savedIdsQuery,
    enabled: status === 'signed_in',
    select: (ids) => ids[listOf(kind)].includes(id),
  })

  const show = (next: boolean) =>
    client.setQueryData(savedIdsQuery.queryKey, (ids) => withSaved(ids, kind, id, next))

  const { mutate } = useMutation({
    mutationKey: QUEUE,
    scope: { id: 'save-heart' },
    mutationFn: (next: boolean) =>
      api<{ wishlist?: { name: string } }>('POST', next ? '/wishlists/save' : '/wishlists/unsave', {
        kind,
        id,
      }),
    onMutate: async (next) => {
      show(next)
      // A list that is on its way was asked for before this tap.
      await client.cancelQueries({ queryKey: savedIdsQuery.queryKey })
    },
    onSuccess: (reply, next) => {
      if (!next) return showToast(t('Removed from your saved lists'))
      track('saved', { kind })
      const name = reply?.wishlist?.name
      showToast(name ? t('Saved to {name}', { name }) : t('Saved'), {
        label: t('Change'),
        onPress: () => router.push({ pathname: '/saved-pick', params: { kind, id } }),
      })
    },
    onError: (error, next) => {
      // Only this one: other hearts may have been pressed meanwhile.
      show(!next)
      showProblem(errorMessage(error))
    },
    onSettled: () => {
      // While more taps are on their way, the server's list would turn their hearts back.
      if (client.isMutating({ mutationKey: QUEUE }) > 1) return
      void refresh(client, 'wishlist')
    },
  })

  const toggle = () => {
    if (status === 'signed_out') router.push('/(auth)/signin')
    else mutate(!saved)
  }
  return { saved: status === 'signed_in' && saved, toggle }
}
