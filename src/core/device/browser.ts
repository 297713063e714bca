import * as WebBrowser from 'expo-web-browser'
import { AppState } from 'react-native'

/**
 * Opens a page in the browser inside the app and waits until the person is back. `returnTo` is a
 * link into the app at which the page itself ends.
 */
export async function openBrowser(url: string, returnTo?: string): Promise<void> {
  // The phone tells only that the page has opened. The app comes to the front when it closes.
  let back = () => {}
  const returned = new Promise<void>((resolve) => {
    back = resolve
  })
  const subscription = AppState.addEventListener('change', (state) => {
    if (state === 'active') back()
  })
  try {
    // In a task of its own the page outlives a look at an SMS or a banking app. One that ends at a
    // link into the app shares the app's task: the link then closes it.
    await WebBrowser.openBrowserAsync(url, { createTask: returnTo === undefined })
    await returned
  } finally {
    subscription.remove()
  }
}
