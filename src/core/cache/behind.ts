import type { Query, QueryClient, QueryKey } from '@tanstack/react-query'

/** What screens behind others show, and whether it has changed since. */
const behind = new WeakMap<Query, { hasChanged: boolean }>()

/** From now on nobody sees what these queries have. */
export function leaveBehind(client: QueryClient, queryKeys: readonly QueryKey[]) {
  for (const queryKey of queryKeys) {
    for (const query of client.getQueryCache().findAll({ queryKey, type: 'active' })) {
      behind.set(query, { hasChanged: false })
    }
  }
}

/** They are in front again: loads what has changed meanwhile. */
export function catchUp(client: QueryClient, queryKeys: readonly QueryKey[]) {
  for (const queryKey of queryKeys) {
    for (const query of client.getQueryCache().findAll({ queryKey })) {
      const hasChanged = behind.get(query)?.hasChanged
      behind.delete(query)
      if (hasChanged) {
        void client.refetchQueries({ queryKey: query.queryKey, exact: true, type: 'active' })
      }
    }
  }
}

/** Whether nobody sees what has changed there, so that it can be loaded later. */
export function canWait(query: Query): boolean {
  const left = behind.get(query)
  if (left) left.hasChanged = true
  return left !== undefined
}
