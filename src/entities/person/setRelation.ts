import type { QueryClient } from '@tanstack/react-query'

import { api, at } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { Relation } from '@/core/api/records/people'
import { refresh } from '@/core/cache/refresh'
import { possessive } from '@/core/format/names'
import { isSure, tell } from '@/core/ui/dialog'

/** What it means that somebody is muted. */
export const mutedText = (name: string) =>
  `Muted — ${possessive(name)} posts are hidden from your feed. They aren’t told.`

type Change = { handle: string; name: string; relation: Relation; on: boolean }

const mayBlock = (name: string) =>
  isSure({
    title: `Block ${name}?`,
    message:
      'You won’t see each other’s posts or profiles, follows between you end, and they can’t reply to you or mention you. They aren’t told.',
    yes: 'Block',
  })

/**
 * Mutes or blocks somebody, or ends that. Gives whether it is done, and seen to be. `atOnce` runs
 * before all that is open has been loaded again.
 */
export async function setRelation(
  client: QueryClient,
  { handle, name, relation, on }: Change,
  atOnce?: () => void,
): Promise<boolean> {
  if (relation === 'block' && on && !(await mayBlock(name))) return false
  try {
    await api('POST', at`/wall/users/${handle}/${relation}`, { on })
  } catch (failure) {
    // Perhaps only the answer got lost: then the screens show what has become of it.
    void refresh(client, 'person')
    await tell('Couldn’t do that', errorMessage(failure))
    return false
  }
  atOnce?.()
  await refresh(client, 'person')
  return true
}
