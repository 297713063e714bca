import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useRef } from 'react'

import { errorMessage } from '@/core/api/errorMessage'
import { isRefusal } from '@/core/api/refusal'
import { refresh } from '@/core/cache/refresh'
import type { Thing } from '@/core/cache/resources'
import { whereNow } from '@/core/nav/openScreens'
import { showProblem } from '@/core/ui/toast'

import { useAction } from './useAction'

/**
 * Runs what changes something on the server, as `useAction` does, until the open screens show it.
 * After a failure they read it again too, since perhaps only the answer got lost. But nobody waits
 * for that, to be told of the failure at once. Where that takes away what was pressed, with the
 * refusal beside it, a message tells it instead.
 */
export function useChange(thing: Thing, id?: string) {
  const client = useQueryClient()
  const action = useAction()
  const showNews = () => refresh(client, thing, id)
  const refusals = useVanishing()

  /** `after` comes once the change is to be seen, and not after a failure. */
  const change = (work: () => Promise<unknown>, after?: () => void, about?: symbol) =>
    action.run(async () => {
      try {
        await work()
      } catch (failure) {
        refusals.keep(failure, showNews())
        throw failure
      }
      refusals.forget()
      await showNews()
      after?.()
    }, about)

  return { ...action, change }
}

/** What has changed is drawn by then. */
const DRAWN_MS = 500

const pageNow = () => JSON.stringify(whereNow())

/** Tells a refusal once more, where the page loses it by being read anew. */
function useVanishing() {
  const shown = useRef<{ refusal: unknown; page: string }>(undefined)
  const wasUnanswered = useRef(false)
  useEffect(
    () => () => {
      // Whoever has left the page has seen it there.
      if (shown.current?.page === pageNow()) showProblem(errorMessage(shown.current.refusal))
    },
    [],
  )
  return {
    keep: (failure: unknown, reading: Promise<void>) => {
      const isNews = isRefusal(failure) && !wasUnanswered.current
      // What is refused after that may have been done the first time.
      wasUnanswered.current = !isRefusal(failure)
      const mine = isNews ? { refusal: failure, page: pageNow() } : undefined
      shown.current = mine
      void reading.then(() =>
        setTimeout(() => {
          if (shown.current === mine) shown.current = undefined
        }, DRAWN_MS),
      )
    },
    forget: () => {
      shown.current = undefined
      wasUnanswered.current = false
    },
  }
}
