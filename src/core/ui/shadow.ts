import { Platform } from 'react-native'

type Soft = { opacity: number; elevation: number; drop?: number; blur?: number }

// Phones older than Android 9 draw elevation only; browsers draw box shadows only.
const soft = ({ opacity, elevation, drop = 3, blur = 10 }: Soft) =>
  Platform.select({
    web: { boxShadow: `0 ${drop}px ${blur}px rgba(0,0,0,${opacity})` },
    default: {
      shadowColor: '#000',
      shadowOffset: { width: 0, height: drop },
      shadowOpacity: opacity,
      shadowRadius: blur,
      elevation,
    },
  })

/** Under what floats over a map or a list. */
export const shadow = soft({ opacity: 0.12, elevation: 5 })

/** Under a card, which lies on its page. */
export const cardShadow = soft({ opacity: 0.08, elevation: 3, drop: 2, blur: 8 })

/** Under small things: a pin, a badge on a photo. */
export const lightShadow = soft({ opacity: 0.08, elevation: 2 })
