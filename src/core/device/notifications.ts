import Constants, { ExecutionEnvironment } from 'expo-constants'
import * as Device from 'expo-device'

import { withoutMarks } from '@/core/directionMarks'
import { isNews } from '@/core/realtime/toldOnScreen'
import { PUSH_PROJECT_ID } from '@/core/settings'

/** A press on a notification. */
export type NotificationTap = {
  /** Tells one press from another: the notification and the button pressed on it. */
  key: string
  title: string
  /** Where the notification leads; whatever its sender put there. */
  route: unknown
}

type Notifications = typeof import('expo-notifications')
let client: Promise<Notifications | null> | undefined

/** The library, set up at first use; null where push can't work. */
function notifications(): Promise<Notifications | null> {
  return (client ??= (async () => {
    if (Constants.executionEnvironment === ExecutionEnvironment.StoreClient) return null
    const library = await import('expo-notifications')
    library.setNotificationHandler({
      handleNotification: async ({ request }) => {
        const shows = await isNews(request.content.data?.route)
        return {
          shouldShowBanner: shows,
          shouldShowList: shows,
          shouldPlaySound: shows,
          shouldSetBadge: shows,
        }
      },
    })
    return library
  })().catch(() => null))
}

/** This phone's address for push, asking the person's leave if need be; null without it. */
export async function pushToken(): Promise<string | null> {
  const library = await notifications()
  if (!library || !Device.isDevice || !PUSH_PROJECT_ID) return null
  await library.setNotificationChannelAsync('default', {
    name: 'ZUVO',
    importance: library.AndroidImportance.HIGH,
    lightColor: '#C8F135',
  })
  const { granted } = await library.getPermissionsAsync()
  if (!granted && !(await library.requestPermissionsAsync()).granted) return null
  return (await library.getExpoPushTokenAsync({ projectId: PUSH_PROJECT_ID })).data
}

/** What is sent to the address that this phone had gets lost. */
export async function giveUpPush(): Promise<void> {
  const library = await notifications()
  // Or the library would tell Expo the next address by itself, under the old name.
  await library?.setAutoServerRegistrationEnabledAsync(false)
  await library?.unregisterForNotificationsAsync()
}

type Response = Parameters<
  Parameters<Notifications['addNotificationResponseReceivedListener']>[0]
>[0]

const tapOf = ({ actionIdentifier, notification: { request } }: Response): NotificationTap => ({
  key: `${request.identifier}:${actionIdentifier ?? ''}`,
  // As the inbox has it, where it is looked for.
  title: withoutMarks(request.content.title ?? ''),
  route: request.content.data?.route,
})

/**
 * Reports every press, the one that started the app included; a press may be reported twice.
 * Gives back how to stop.
 */
export function onNotificationTap(listener: (tap: NotificationTap) => void): () => void {
  let stopped = false
  let remove = () => {}
  const listen = (library: Notifications | null) => {
    if (!library || stopped) return
    const subscription = library.addNotificationResponseReceivedListener((response) =>
      listener(tapOf(response)),
    )
    remove = () => subscription.remove()
    const opening = library.getLastNotificationResponse()
    if (opening) listener(tapOf(opening))
  }
  void notifications()
    .then(listen)
    .catch(() => {})
  return () => {
    stopped = true
    remove()
  }
}

/** Keeps the phone from reporting the same press again at the next start. */
export async function forgetLastTap() {
  await notifications()
    .then((library) => library?.clearLastNotificationResponse())
    .catch(() => {})
}
