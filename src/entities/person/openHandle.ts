import { openTeam } from '@/entities/team/openTeam'
import { router } from 'expo-router'

import { api, at, needReply } from '@/core/api/client'

type Named = { kind: 'user' | 'team' | 'company'; id?: string; handle?: string }

export const openPerson = (handle: string) =>
  router.push({ pathname: '/u/[handle]', params: { handle } })

/** Opens the page of a person, a team or a company. */
export function openNamed({ kind, id, handle = '' }: Named) {
  if (kind === 'team' && id) openTeam(id)
  else if (kind === 'company') router.push({ pathname: '/c/[handle]', params: { handle } })
  else openPerson(handle)
}

/** Whoever or whatever has a handle, or had it once. */
export const readHandle = (handle: string) =>
  needReply(api<Named>('GET', at`/wall/handles/${handle}`))

/** Opens whoever or whatever is called so. Where nobody can say, nothing happens. */
export async function openHandle(handle: string): Promise<void> {
  const named = await readHandle(handle).catch(() => null)
  if (named) openNamed({ ...named, handle: named.handle ?? handle })
}
