import { QueryClientProvider } from '@tanstack/react-query'
import type { ErrorBoundaryProps } from 'expo-router'
import * as SplashScreen from 'expo-splash-screen'
import { StatusBar } from 'expo-status-bar'
import { View } from 'react-native'

import { recallServerTime } from '@/core/api/serverClock'
import { createQueryClient, followAppState } from '@/core/cache/queryClient'
import { noteCrashes } from '@/core/crashMonitor'
import { AuthProvider } from '@/core/session/AuthProvider'
import { RootNavigator } from '@/core/start/RootNavigator'
import { ScreenFailed } from '@/core/start/ScreenFailed'
import { addTypefaces } from '@/core/start/typefaces'
import { DialogHost } from '@/core/ui/dialog'
import { ToastHost } from '@/core/ui/toast'

noteCrashes()
addTypefaces()
void SplashScreen.preventAutoHideAsync().catch(() => {})
const queryClient = createQueryClient()
followAppState(queryClient)
void recallServerTime()

export default function RootLayout() {
  return (
    <View style={{ flex: 1 }}>
      <QueryClientProvider client={queryClient}>
        <AuthProvider>
          <StatusBar style="dark" />
          <RootNavigator />
          <ToastHost />
          <DialogHost />
        </AuthProvider>
      </QueryClientProvider>
    </View>
  )
}

/** For what breaks outside of any screen, such as the tab bar. Trying again starts the app anew. */
export const ErrorBoundary = (props: ErrorBoundaryProps) => (
  <QueryClientProvider client={queryClient}>
    <ScreenFailed {...props} />
  </QueryClientProvider>
)
