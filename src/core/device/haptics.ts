import * as Haptics from 'expo-haptics'

/** A phone that can't pulse, or may not, stays still: nothing depends on it. */
const quietly = (pulse: Promise<void>) => void pulse.catch(() => {})

const result = Haptics.NotificationFeedbackType

export const haptics = {
  /** A choice among several: a sort, a like, a name from a list. */
  selection: () => quietly(Haptics.selectionAsync()),
  /** A gesture has gone far enough, or a long press has begun. */
  light: () => quietly(Haptics.impactAsync(Haptics.ImpactFeedbackStyle.Light)),
  success: () => quietly(Haptics.notificationAsync(result.Success)),
  warning: () => quietly(Haptics.notificationAsync(result.Warning)),
  error: () => quietly(Haptics.notificationAsync(result.Error)),
}
