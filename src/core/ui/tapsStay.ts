import type { GestureResponderEvent } from 'react-native'

/**
 * For what lies over the app in a window of its own. In a browser, a tap on it that nothing takes
 * would go on to whatever has opened it: the post behind its photo, say.
 */
export const tapsStay = { onClick: (tap: GestureResponderEvent) => tap.stopPropagation() }
