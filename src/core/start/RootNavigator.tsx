import { Stack, useNavigationContainerRef, usePathname } from 'expo-router'
import * as SplashScreen from 'expo-splash-screen'
import { useEffect, useState } from 'react'
import { Linking } from 'react-native'

import { identify, startAnalytics, trackScreen } from '@/core/analytics'
import { API_URL } from '@/core/api/config'
import { checkAppVersion, storeUrl, useUpdateRequired } from '@/core/api/version'
import { startCrashMonitor } from '@/core/crashMonitor'
import { adoptAccountLang } from '@/core/i18n/language'
import { openNotice } from '@/core/nav/openInTabs'
import { setNavigation } from '@/core/nav/openScreens'
import { StackScene } from '@/core/nav/StackScene'
import { headerOptions, withWayHome } from '@/core/nav/TabStack'
import { useReturnToPhotos } from '@/core/photos/useReturnToPhotos'
import { useLiveUpdates } from '@/core/realtime/live'
import { useNotificationTaps } from '@/core/realtime/push'
import { useClosedAccount } from '@/core/realtime/useClosedAccount'
import { useAuth } from '@/core/session/AuthProvider'
import { SignedIn } from '@/core/session/SignedIn'
import { isSure } from '@/core/ui/dialog'

import { ScreenFailed } from './ScreenFailed'
import { UpdateRequired } from './UpdateRequired'
import { useSavedCache } from './useSavedCache'

async function offerUpdate(version: string) {
  const sure = await isSure({
    title: 'A new version of ZUVO is out',
    message: `Version ${version} has fixes and new features.`,
    yes: 'Update',
    no: 'Later',
    harmless: true,
  })
  if (sure) await Linking.openURL(storeUrl()).catch(() => {})
}

/** What goes on for as long as the app runs, whatever screen is open. */
function useStandingServices(ready: boolean) {
  const { status, me, refresh, signOut } = useAuth()
  const signedIn = ready && status === 'signed_in'
  const { id, is_owner, company_money, preferred_language } = me ?? {}

  useLiveUpdates(signedIn, refresh)
  useClosedAccount(signedIn, signOut)
  useNotificationTaps(signedIn, openNotice)
  useReturnToPhotos(signedIn)

  useEffect(() => {
    if (status === 'loading') return
    if (id) identify(id, { is_owner: Boolean(is_owner), company_money: Boolean(company_money) })
    else identify()
  }, [status, id, is_owner, company_money])

  useEffect(() => {
    void adoptAccountLang(preferred_language)
  }, [preferred_language])

  const path = usePathname()
  useEffect(() => {
    if (path) trackScreen(path)
  }, [path])
}

/** The splash screen stays until there is something to show; the rest may load after that. */
function useFirstScreen(ready: boolean) {
  useEffect(() => {
    if (!ready) return
    SplashScreen.hide()
    const afterFirstScreen = setTimeout(() => {
      void startCrashMonitor().catch(() => {})
      void startAnalytics().catch(() => {})
      void checkAppVersion(API_URL, (version) => void offerUpdate(version))
    }, 0)
    return () => clearTimeout(afterFirstScreen)
  }, [ready])
}

/** Whoever signs in later finds the app already there. */
function useOnceTrue(isNow: boolean): boolean {
  const [was, setWas] = useState(false)
  if (isNow && !was) setWas(true)
  return isNow || was
}

/** Pages above the tabs that show what is somebody's own. */
const OWN_PAGES = new Set([
  'match/event',
  'match/qr',
  'match/scan',
  'checkin/scan',
  'owner/scan',
  'post/new',
  'saved-pick',
  'interests',
  'thread/[id]',
])

/** Hold the app's other screens, which look after themselves. */
const STACKS = new Set(['(auth)', '(tabs)'])

export function RootNavigator() {
  const ready = useOnceTrue(useSavedCache())
  const minVersion = useUpdateRequired()
  const navigation = useNavigationContainerRef()

  useEffect(() => {
    setNavigation(navigation)
    return () => setNavigation(null)
  }, [navigation])
  useStandingServices(ready)
  useFirstScreen(ready)

  if (!ready) return null
  if (minVersion !== null) return <UpdateRequired minVersion={minVersion} />
  return (
    <Stack
      screenOptions={screenOptions}
      screenLayout={({ route, children }) => {
        if (STACKS.has(route.name)) return children
        const scene = <StackScene>{children}</StackScene>
        return OWN_PAGES.has(route.name) ? <SignedIn>{scene}</SignedIn> : scene
      }}
      unstable_screenErrorBoundary={ScreenFailed}
    >
      <Stack.Screen name="index" options={{ headerShown: false }} />
      <Stack.Screen name="(auth)" options={{ headerShown: false }} />
      {/* Screen readers say the title: it is where the screens below lead back to. */}
      <Stack.Screen name="(tabs)" options={{ title: 'ZUVO', headerShown: false }} />
      <Stack.Screen name="match/event" options={{ title: 'Log event', presentation: 'modal' }} />
      <Stack.Screen name="match/qr" options={{ title: 'Team QR', ...coversAll }} />
      <Stack.Screen name="match/scan" options={{ title: 'Scan team QR', ...coversAll }} />
      <Stack.Screen name="checkin/scan" options={{ title: 'Scan to check in', ...coversAll }} />
      <Stack.Screen name="post/new" options={{ title: 'New post', presentation: 'modal' }} />
      <Stack.Screen
        name="owner/scan"
        options={{ title: 'Scan booking QR', presentation: 'fullScreenModal' }}
      />
      <Stack.Screen name="saved-pick" options={{ title: 'Save to…', presentation: 'modal' }} />
      <Stack.Screen name="interests" options={{ title: 'Interests' }} />
      <Stack.Screen name="join/[token]" options={{ title: 'Company invite' }} />
      <Stack.Screen name="invite/[code]" options={{ title: 'Invite friends' }} />
      <Stack.Screen name="thread/[id]" options={{ title: 'Chat' }} />
      <Stack.Screen name="kit" options={{ title: 'Kit' }} />
      <Stack.Screen name="+not-found" options={{ title: 'ZUVO' }} />
    </Stack>
  )
}

const screenOptions = withWayHome(headerOptions, { root: '(tabs)', to: '/', label: 'ZUVO' })
const coversAll = { presentation: 'fullScreenModal', headerShown: false } as const
