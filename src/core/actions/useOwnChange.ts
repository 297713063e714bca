import { useEffect, useEffectEvent, useState } from 'react'

import type { useAction } from './useAction'
import type { useChange } from './useChange'

/**
 * Names one of several things that share an action, which says elsewhere on the page why that failed.
 * "No connection" means that nobody knows what has become of the last press. Once the thing that was
 * pressed shows it, by another `state` or by leaving the page, those words go, or don't come up any
 * more. A refusal stays.
 */
export function useOutcomeOf(
  { knowOutcome }: Pick<ReturnType<typeof useAction>, 'knowOutcome'>,
  state: string,
): symbol {
  const [thing] = useState(() => Symbol('pressed'))
  const know = useEffectEvent(() => knowOutcome(thing))
  useEffect(() => () => know(), [state])
  return thing
}

/** The same for one of several things that people answer: its own `change`. */
export function useOwnChange(
  action: Pick<ReturnType<typeof useChange>, 'change' | 'knowOutcome'>,
  state: string,
): typeof action.change {
  const thing = useOutcomeOf(action, state)
  return (work, after) => action.change(work, after, thing)
}
