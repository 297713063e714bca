import { AccessibilityInfo } from 'react-native'

/** Has a screen reader say something, if there is one. Screens take `useSay`. */
export const announce = (text: string) => AccessibilityInfo.announceForAccessibility(text)
