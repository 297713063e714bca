import type { ReactNode } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'

const metrics = {
  frame: { x: 0, y: 0, width: 412, height: 892 },
  insets: { top: 24, right: 0, bottom: 16, left: 0 },
}

/** What a component finds around it on a phone, for tests that draw one without the whole app. */
export function Phone({ children }: { children: ReactNode }) {
  return <SafeAreaProvider initialMetrics={metrics}>{children}</SafeAreaProvider>
}
