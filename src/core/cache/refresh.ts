import type { Query, QueryClient } from '@tanstack/react-query'

import { canWait } from './behind'
import { resourceOf, type Thing } from './resources'
import { staysAsItIs } from './scrolled'

type Change = { byOthers?: boolean }

/**
 * Something has changed: all that shows it goes stale, and what is open is fetched again. With an
 * `id`, the records of others of its kind stay as they are. Screens call this after a change of
 * their own, the live channel when the server tells of one: `byOthers`, which leaves lists alone that
 * people have scrolled through. Ends when all that is open is new, but for what waits behind another
 * screen.
 */
export function refresh(
  client: QueryClient,
  thing: Thing,
  id?: string,
  { byOthers = false }: Change = {},
): Promise<void> {
  const showsIt = ({ queryKey: [root, itsId] }: Query) => {
    const resource = resourceOf(root)
    const isItsRecord = resource?.of === thing && (id === undefined || itsId === id)
    return isItsRecord || Boolean(resource?.shows?.includes(thing))
  }
  void client.invalidateQueries({ predicate: showsIt, refetchType: 'none' })
  return client.refetchQueries({
    type: 'active',
    predicate: (query) =>
      showsIt(query) && !(byOthers && staysAsItIs(query.state)) && !canWait(query),
  })
}
