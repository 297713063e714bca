import { createContext, useContext } from 'react'
import { useSafeAreaInsets } from 'react-native-safe-area-context'

import { useKeyboardHeight } from './keyboardHeight'

/** Of the tab bar, without the phone's own bar below it. */
export const TAB_BAR_HEIGHT = 60

/** Whether a tab bar lies below the screen: it keeps clear of the phone's own bar for both. */
export const AboveTabBar = createContext(false)

/**
 * What a screen keeps free below for the phone's own bar, which the keyboard covers. Sheets and dialogs
 * cover the tab bar too, and go by the whole window's `useSafeAreaInsets`.
 */
export function useBottomInset(): number {
  const { bottom } = useSafeAreaInsets()
  const isCovered = useKeyboardHeight() > 0
  return useContext(AboveTabBar) || isCovered ? 0 : bottom
}
