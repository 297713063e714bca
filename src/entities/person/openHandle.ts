import { router } from 'expo-router'

import { api, at } from '@/core/api/client'

type Named = { kind: 'user' | 'team' | 'company'; id?: string; handle?: string }

export const openPerson = (handle: string) =>
  router.push({ pathname: '/u/[handle]', params: { handle } })

/** Opens whoever or whatever is called so. Where nobody can say, nothing happens. */
export async function openHandle(handle: string): Promise<void> {
  const named = await api<Named>('GET', at`/wall/handles/${handle}`).catch(() => null)
  if (!named) return
  if (named.kind === 'team' && named.id) {
    router.push({ pathname: '/team/[id]', params: { id: named.id } })
  } else if (named.kind === 'company') {
    router.push({ pathname: '/c/[handle]', params: { handle: named.handle ?? handle } })
  } else openPerson(handle)
}
