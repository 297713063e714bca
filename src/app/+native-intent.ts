import type { NativeIntent } from 'expo-router'

import { idCheckDone } from '@/core/device/links'

/** Where a link from outside leads. One that only closes the browser above the app is no page. */
export const redirectSystemPath: NativeIntent['redirectSystemPath'] = ({ path, initial }) => {
  if (!path.startsWith(idCheckDone())) return path
  // The phone may have closed the app meanwhile.
  return initial ? '/kyc' : null
}
