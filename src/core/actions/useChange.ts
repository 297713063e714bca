import { useQueryClient } from '@tanstack/react-query'

import { refresh } from '@/core/cache/refresh'
import type { Thing } from '@/core/cache/resources'

import { useAction } from './useAction'

/**
 * Runs what changes something on the server, as `useAction` does, until the open screens show it.
 * After a failure they read it again too, since perhaps only the answer got lost. But nobody waits
 * for that, to be told of the failure at once.
 */
export function useChange(thing: Thing, id?: string) {
  const client = useQueryClient()
  const action = useAction()
  const showNews = () => refresh(client, thing, id)

  /** `after` comes once the change is to be seen, and not after a failure. */
  const change = (work: () => Promise<unknown>, after?: () => void) =>
    action.run(async () => {
      try {
        await work()
      } catch (failure) {
        void showNews()
        throw failure
      }
      await showNews()
      after?.()
    })

  return { ...action, change }
}
