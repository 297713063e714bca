import { useEffect, useEffectEvent } from 'react'

import type { useAction } from './useAction'

/**
 * For something that people answer, where it stands elsewhere on the page why that failed. "No
 * connection" says that nobody knows what has become of the answer. Once the thing itself shows that, by
 * another `state` or by leaving the page, those words go, or don't come up any more. A refusal stays.
 */
export function useOutcomeKnown(
  { knowOutcome }: Pick<ReturnType<typeof useAction>, 'knowOutcome'>,
  state: string,
) {
  const know = useEffectEvent(knowOutcome)
  useEffect(() => () => know(), [state])
}
