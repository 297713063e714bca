import { joined } from '@/core/format/lines'
import { liveSocket } from '@/core/realtime/sockets'
import { isNews, isToldOnScreen } from '@/core/realtime/toldOnScreen'
import { showToast } from '@/core/ui/toast'

import type { NotificationTap } from './notifications'

/**
 * A browser gets its pushes from the sandbox, over the live channel, and shows them as a toast to
 * press, so that whatever a push leads to can be tried without a phone.
 */
type SandboxPush = { id: string; title: string; body?: string; route?: string }

export const pushToken = async (): Promise<string | null> => 'browser'

export const giveUpPush = async () => {}

export function onNotificationTap(listener: (tap: NotificationTap) => void): () => void {
  const show = async ({ id, title, body, route }: SandboxPush) => {
    // It would only cover the page that it leads to.
    const isTold = () => route === location.pathname || isToldOnScreen(route)
    if (!(await isNews(route, isTold))) return
    showToast(joined(title, body), {
      label: 'Open',
      onPress: () => listener({ key: id, title, route }),
    })
  }
  return liveSocket().hear({ 'sandbox:push': (push: SandboxPush) => void show(push) })
}

export const forgetLastTap = async () => {}
