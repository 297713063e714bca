import { useSyncExternalStore } from 'react'

/**
 * A value that the whole app shares, whichever screens are open. `useShared` draws whoever shows it
 * again when it changes.
 *
 *     const drafts = shared<readonly Draft[]>([])
 *     drafts.set([...drafts.get(), draft])
 */
export function shared<Value>(start: Value) {
  let value = start
  const readers = new Set<() => void>()
  return {
    get: () => value,
    set: (next: Value) => {
      value = next
      for (const redraw of readers) redraw()
    },
    subscribe: (redraw: () => void) => {
      readers.add(redraw)
      return () => void readers.delete(redraw)
    },
  }
}

type Shared<Value> = ReturnType<typeof shared<Value>>

export const useShared = <Value>({ subscribe, get }: Shared<Value>) =>
  useSyncExternalStore(subscribe, get)
