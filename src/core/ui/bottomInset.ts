import { createContext, useContext } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

/** Whether a tab bar lies below the screen: it keeps clear of the phone's own bar for both. */
export const AboveTabBar = createContext(false)

/**
 * What a screen keeps free below for the phone's own bar. Sheets and dialogs cover the tab bar too,
 * and go by the whole window's `useSafeAreaInsets`.
 */
export function useBottomInset(): number {
  const { bottom } = useSafeAreaInsets()
  return useContext(AboveTabBar) ? 0 : bottom
}
