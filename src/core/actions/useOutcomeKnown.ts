import { useEffect, useEffectEvent } from 'react'

import type { useAction } from './useAction'

/**
 * For something to answer whose failures stand elsewhere on the page. "No connection" says that nobody
 * knows what has become of an answer: it goes, or doesn't come up, once the thing itself shows that, by
 * another `state` or by leaving the page. A refusal stays.
 */
export function useOutcomeKnown(
  { knowOutcome }: Pick<ReturnType<typeof useAction>, 'knowOutcome'>,
  state: string,
) {
  const know = useEffectEvent(knowOutcome)
  useEffect(() => () => know(), [state])
}
