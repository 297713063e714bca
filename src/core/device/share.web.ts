import { showToast } from '@/core/ui/toast'

import { copyText } from './clipboard'
import type { SharedText } from './share'

/** Few browsers have a share sheet: here the text goes to the clipboard. */
export async function shareText({
  message,
}: SharedText): Promise<{ shared: boolean; target?: string }> {
  await copyText(message)
  showToast('Copied, ready to paste')
  return { shared: true }
}

/** Saves the picture, as one would from the share sheet. */
export async function shareImage(uri: string): Promise<void> {
  const link = document.createElement('a')
  link.href = uri
  link.download = 'zuvo.png'
  link.click()
}
