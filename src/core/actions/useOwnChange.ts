import { useEffect, useEffectEvent, useState } from 'react'

import type { useChange } from './useChange'

/**
 * `change` for one of several things that people answer with the same `useChange`, which says elsewhere
 * on the page why that failed. "No connection" means that nobody knows what has become of the answer.
 * Once the thing that was answered shows it, by another `state` or by leaving the page, those words go,
 * or don't come up any more. A refusal stays.
 */
export function useOwnChange(
  { change, knowOutcome }: Pick<ReturnType<typeof useChange>, 'change' | 'knowOutcome'>,
  state: string,
): typeof change {
  const [thing] = useState(() => Symbol('answered'))
  const know = useEffectEvent(() => knowOutcome(thing))
  useEffect(() => () => know(), [state])
  return (work, after) => change(work, after, thing)
}
