import { Redirect, usePathname, type Href } from 'expo-router'
import { useEffect, useState, type ReactNode } from 'react'

import { returnAfterSignIn } from './afterSignIn'
import { useAuth } from './AuthProvider'

/**
 * Pages for people who are signed in. Others sign in first, and come back to where a link has led
 * them. Whose session ends here doesn't: the next one to sign in may be somebody else.
 */
export function SignedIn({ children }: { children: ReactNode }) {
  const { status } = useAuth()
  const [wasSignedOut] = useState(status === 'signed_out')
  return status === 'signed_out' ? <ToSignIn comesBack={wasSignedOut} /> : children
}

function ToSignIn({ comesBack }: { comesBack: boolean }) {
  const [here] = useState(usePathname())
  useEffect(() => {
    if (comesBack && here !== '/') returnAfterSignIn(here as Href)
  }, [comesBack, here])
  return <Redirect href="/(auth)/signin" />
}
