import { ask } from '@/core/ui/dialog'

export const googleAvailable = true

/** One account for each road: known to the sandbox, new to it, and new without a name. */
const ACCOUNTS = {
  known: { email: 'asha@example.com', name: 'Asha Wanjiru' },
  fresh: { email: 'neema.chebet@example.com', name: 'Neema Chebet' },
  nameless: { email: 'kip@example.com' },
}

/** Google's account chooser, played. Only the sandbox takes the token; a real server refuses it. */
export async function googleIdToken(): Promise<string | null> {
  const picked = await ask({
    title: 'Choose an account',
    message: 'These stand in for Google’s in the browser.',
    buttons: [
      { key: 'known', label: 'Asha Wanjiru, already on ZUVO' },
      { key: 'fresh', label: 'Neema Chebet, new here' },
      { key: 'nameless', label: 'kip@example.com, new and without a name' },
      { key: 'cancel', label: 'Cancel', style: 'cancel' },
    ],
  })
  return picked && picked !== 'cancel' ? `sandbox-google:${JSON.stringify(ACCOUNTS[picked])}` : null
}
