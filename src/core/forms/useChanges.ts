import { useState } from 'react'

/**
 * What somebody has changed in a form. Only that is theirs to save: the rest is sent as the server
 * has it by then, since somebody else may be at work on the same thing.
 */
export function useChanges<Form extends object>() {
  const [changes, setChanges] = useState<Partial<Form>>({})
  return {
    changes,
    change: (part: Partial<Form>) => setChanges((before) => ({ ...before, ...part })),
    /** Once some are saved. What was typed while they were on their way is still to be. */
    settle: (saved: Partial<Form>) =>
      setChanges((now) => {
        const left = Object.entries(now).filter(
          ([field, value]) => saved[field as keyof Form] !== value,
        )
        return Object.fromEntries(left) as Partial<Form>
      }),
  }
}
