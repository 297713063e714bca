import { useIsFocused } from 'expo-router'
import type { CSSProperties, ReactNode } from 'react'

/**
 * What a tab shows. A browser would go on painting covered tabs, above all the map, in each frame
 * that something scrolls. They keep their size and how far they were scrolled.
 */
export function TabScene({ children }: { children: ReactNode }) {
  return <div style={useIsFocused() ? shown : covered}>{children}</div>
}

const shown: CSSProperties = { display: 'flex', flexDirection: 'column', flex: 1, minHeight: 0 }
const covered: CSSProperties = { ...shown, visibility: 'hidden' }
