import type { Href } from 'expo-router'

/*
 * Where somebody was who had to sign in first. It isn't part of an address: the link of an
 * invitation is a secret, and nobody else may decide where a sign-in leads.
 */

let interrupted: Href | null = null

export const returnAfterSignIn = (to: Href) => {
  interrupted = to
}

/** Where a sign-in leads, once. `otherwise` is for those who were on the way to nothing. */
export function afterSignIn(otherwise: Href = '/(tabs)/(explore)'): Href {
  const to = interrupted ?? otherwise
  interrupted = null
  return to
}
