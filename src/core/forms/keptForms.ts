import { endWish } from '@/core/api/wishes'
import { whenForgotten } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'
import { DAY_MS } from '@/rules'

/*
 * What people have typed into long forms, until it is sent. It outlives the app: Android may close
 * that behind its camera, and some forms send people to an ID check first.
 */

export type FormName =
  | 'account'
  | 'listing'
  | 'adventure'
  | 'class'
  | 'event'
  | 'league'
  | 'profile'
  | 'player'
  // Of one place, booking, enquiry, dispute or team, by its id; of a post, a request for help, a new
  // team or company, by what it began with
  | `${'team' | 'company' | 'enquiry' | 'changes' | 'review' | 'reply' | 'request' | 'details' | 'report' | 'condition' | 'signature' | 'quote' | 'photos' | 'message' | 'stay' | 'menu' | 'post' | 'event' | 'delivery' | 'billing' | 'reason' | 'decision' | 'invites' | 'pickup' | 'challenge' | 'captions'} ${string}`

type KeptForm = {
  typed?: object
  /** What was sent last. Without an answer so far it may be there all the same. */
  sent?: {
    body: object
    isMade: boolean
    /** What came of it, while that is being corrected. */
    id?: string
  }
  /** By the phone's clock. */
  at: number
}

const STORAGE_KEY = 'zuvo.forms'
const MAX_AGE_MS = 7 * DAY_MS

let forms: Partial<Record<FormName, KeptForm>> = {}

/** Every change waits for this, or one of the two would wipe the other. */
const stored = storage
  .get(STORAGE_KEY)
  .then((text) => {
    forms = JSON.parse(text ?? '{}') as typeof forms
  })
  .catch(() => {})

whenForgotten(() => void stored.then(() => (forms = {})))

const isFresh = ({ at }: KeptForm, maxAgeMs = MAX_AGE_MS) => Date.now() - at < maxAgeMs

export async function keptForm(name: FormName, maxAgeMs?: number): Promise<Partial<KeptForm>> {
  await stored
  const form = forms[name]
  return form && isFresh(form, maxAgeMs) ? form : {}
}

async function change(next: () => typeof forms) {
  await stored
  forms = Object.fromEntries(Object.entries(next()).filter(([, form]) => form && isFresh(form)))
  await storage.set(STORAGE_KEY, JSON.stringify(forms)).catch(() => {})
}

export const keepForm = (name: FormName, part: Omit<KeptForm, 'at'>): Promise<void> =>
  change(() => ({ ...forms, [name]: { ...forms[name], ...part, at: Date.now() } }))

/** Once somebody has given up what they typed. What was sent may still be on its way. */
export const dropForm = (name: FormName): Promise<void> =>
  change(() => {
    const { [name]: _dropped, ...others } = forms
    return others
  })

/** Once it is sent, and people know that: whatever they send from it next is another wish. */
export async function forgetForm(name: FormName): Promise<void> {
  await endWish(name)
  await dropForm(name)
}
