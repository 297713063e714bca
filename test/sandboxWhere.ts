import { createSandbox } from '@sandbox/sandbox'

import type { TestSandbox } from './sandboxConnection'

/** An answer that doesn't come. */
export const never = () => new Promise<Response>(() => {})

/**
 * A sandbox that answers one path differently, for replies that nobody there could cause yet. Null
 * leaves the answer to the sandbox.
 */
export function sandboxWhere(
  path: string,
  answer: () => Response | Promise<Response> | null,
): TestSandbox {
  const sandbox = createSandbox()
  return {
    ...sandbox,
    fetch: async (request) =>
      (new URL(request.url).pathname === path && answer()) || sandbox.fetch(request),
  }
}
