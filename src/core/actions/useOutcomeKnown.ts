import { useEffect, useEffectEvent } from 'react'

import { isRefusal } from '@/core/api/refusal'

import type { useAction } from './useAction'

/**
 * For something to answer whose failures stand elsewhere on the page. "No connection" says that nobody
 * knows what has become of an answer: it goes once the thing itself shows that, by another `state` or
 * by leaving the page. A refusal stays.
 */
export function useOutcomeKnown(
  { failure, clearError }: Pick<ReturnType<typeof useAction>, 'failure' | 'clearError'>,
  state: string,
) {
  const forget = useEffectEvent(() => {
    if (failure !== undefined && !isRefusal(failure)) clearError()
  })
  useEffect(() => () => forget(), [state])
}
