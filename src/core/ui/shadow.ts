import { Platform } from 'react-native'

// Phones older than Android 9 draw elevation only; browsers draw box shadows only.
const soft = (opacity: number, elevation: number) =>
  Platform.select({
    web: { boxShadow: `0 3px 10px rgba(0,0,0,${opacity})` },
    default: {
      shadowColor: '#000',
      shadowOffset: { width: 0, height: 3 },
      shadowOpacity: opacity,
      shadowRadius: 10,
      elevation,
    },
  })

/** Under what floats over a map or a list. */
export const shadow = soft(0.12, 5)

/** Under small things: a pin, a badge on a photo. */
export const lightShadow = soft(0.08, 2)
