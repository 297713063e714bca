import { router } from 'expo-router'

import { api, at, needReply } from '@/core/api/client'
import { root } from '@/core/nav/openScreens'
import { openTeam } from '@/entities/team/openTeam'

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

const screenInFront = () => root?.getCurrentRoute()?.key

/** The last mention that was tapped, and where. */
let lastTap: { on?: string } = {}

/**
 * Opens whoever or whatever is called so, once, however often they were tapped on a slow line. Where
 * nobody can say, nothing happens, nor over a screen that people have gone on to meanwhile.
 */
export async function openHandle(handle: string): Promise<void> {
  const tap = { on: screenInFront() }
  lastTap = tap
  const named = await readHandle(handle).catch(() => null)
  if (named && lastTap === tap && screenInFront() === tap.on) {
    openNamed({ ...named, handle: named.handle ?? handle })
  }
}
