import type { Person, World } from '../world'

/** Nothing is pushed to somebody's phones until they sign in there again. */
export function forgetPhones({ pushTokens }: World, { id }: Person) {
  for (const [token, owner] of pushTokens) if (owner === id) pushTokens.delete(token)
}
