import { whenForgotten } from '@/core/cache/personalChoices'
import { storage } from '@/core/device/storage'

/*
 * What people have typed into long forms, until it is sent. It outlives the app: Android may close
 * that behind its camera, and some forms send people to an ID check first.
 */

export type FormName = 'listing' | 'adventure' | 'class' | 'event'

type KeptForm = {
  typed?: object
  /** What was sent last. Without an answer so far it may be there all the same. */
  sent?: { body: object; isMade: boolean }
  /** By the phone's clock. */
  at: number
}

const STORAGE_KEY = 'zuvo.forms'
const MAX_AGE_MS = 7 * 24 * 3_600_000

let forms: Partial<Record<FormName, KeptForm>> = {}

/** Every change waits for this, or one of the two would wipe the other. */
const stored = storage
  .get(STORAGE_KEY)
  .then((text) => {
    forms = JSON.parse(text ?? '{}') as typeof forms
  })
  .catch(() => {})

whenForgotten(() => void stored.then(() => (forms = {})))

export async function keptForm(name: FormName): Promise<Omit<KeptForm, 'at'>> {
  await stored
  const form = forms[name]
  return form && Date.now() - form.at < MAX_AGE_MS ? form : {}
}

export async function keepForm(name: FormName, part: Omit<KeptForm, 'at'>): Promise<void> {
  await stored
  forms = { ...forms, [name]: { ...forms[name], ...part, at: Date.now() } }
  await storage.set(STORAGE_KEY, JSON.stringify(forms)).catch(() => {})
}
