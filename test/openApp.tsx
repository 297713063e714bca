import { QueryClientProvider } from '@tanstack/react-query'
import { Stack } from 'expo-router'
import { renderRouter } from 'expo-router/testing-library'
import type { ComponentType, ReactElement } from 'react'

import { setTokenProvider } from '@/core/api/client'
import { createQueryClient } from '@/core/cache/queryClient'
import { secureStorage } from '@/core/device/secureStorage'
import { AuthProvider, useAuth } from '@/core/session/AuthProvider'
import { DialogHost } from '@/core/ui/dialog'
import { ToastHost } from '@/core/ui/toast'
import { personId, type Role } from '@sandbox/people/seed'
import { createSandbox } from '@sandbox/sandbox'

import { useSandbox as connectTo, type TestSandbox } from './sandboxConnection'

export { cutAnswers, cutDuring, loseAnswers, loseConnection, useSandbox } from './sandboxConnection'
export * from 'expo-router/testing-library'
export { createSandbox }

/** A part of a screen that needs no server, by itself. */
export const showPart = (part: ReactElement) => renderRouter({ index: () => part })

type Options = {
  /** The screens the test needs, by route: { 'listing/[id]': ListingDetail }. */
  routes: Record<string, ComponentType>
  sandbox?: TestSandbox
  /** Who is signed in; nobody when left out. */
  as?: Role
}

/**
 * Opens an address of the app against a sandbox in the same process:
 *
 *     const { sandbox } = await openApp('/wallet', { routes: { wallet: WalletScreen }, as: 'renter' })
 *     await screen.findByText('KES 1,250')
 */
export async function openApp(address: string, { routes, sandbox = createSandbox(), as }: Options) {
  connectTo(sandbox)
  setTokenProvider(async () => null)
  const person = as && sandbox.world.people.get(personId(as))
  if (person) await secureStorage.set('zuvo.auth.token', sandbox.tokenOf(person))
  else await secureStorage.remove('zuvo.auth.token')

  const queryClient = createQueryClient()
  const Settled = () => (useAuth().status === 'loading' ? null : <Stack />)
  const Layout = () => (
    <QueryClientProvider client={queryClient}>
      <AuthProvider>
        <Settled />
        <ToastHost />
        <DialogHost />
      </AuthProvider>
    </QueryClientProvider>
  )
  const app = renderRouter({ _layout: Layout, ...routes }, { initialUrl: address })
  return { sandbox, queryClient, app }
}
