import type { Href } from 'expo-router'

/*
 * Where somebody was who had to sign in first. It isn't part of an address: the link of an
 * invitation is a secret, and nobody else may decide where a sign-in leads.
 */

let interrupted: Href | null = null

export const returnAfterSignIn = (to: Href) => {
  interrupted = to
}

/** Where a sign-in leads, once. */
export function afterSignIn(): Href {
  const to = interrupted ?? '/(tabs)/(explore)'
  interrupted = null
  return to
}
