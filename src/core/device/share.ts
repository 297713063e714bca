import * as Sharing from 'expo-sharing'
import { Share } from 'react-native'

import { ErrorForPeople } from '@/core/errorForPeople'

export type SharedText = {
  /** Holds the link, too: Android's apps get nothing else. */
  message: string
  title?: string
  dialogTitle?: string
  /** For those who share by mail. */
  subject?: string
}

/** Android never tells whether, or where to, the person shared: `true` means the sheet was shown. */
export async function shareText({
  message,
  title,
  dialogTitle,
  subject,
}: SharedText): Promise<{ shared: boolean; target?: string }> {
  const answer = await Share.share({ message, title }, { dialogTitle, subject })
  return {
    shared: answer.action === Share.sharedAction,
    target: answer.activityType ?? undefined,
  }
}

/** Opens the share sheet on a PNG file and waits until it closes. */
export async function shareImage(uri: string, dialogTitle: string): Promise<void> {
  if (!(await Sharing.isAvailableAsync())) {
    throw new ErrorForPeople('Sharing is not available on this device.')
  }
  await Sharing.shareAsync(uri, { mimeType: 'image/png', dialogTitle, UTI: 'public.png' })
}
