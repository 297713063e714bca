import { AccessibilityInfo } from 'react-native'

/**
 * How long something to press has to stay that goes by itself. Who needs longer to find it has told
 * their phone so. Browsers can't be asked.
 */
export const timeToPress = async (usualMs: number): Promise<number> =>
  (await AccessibilityInfo.getRecommendedTimeoutMillis?.(usualMs)) || usualMs
