import type { FormName } from './keptForms'
import { useKeptForm } from './useKeptForm'

const NOTHING_TYPED = { text: '' }

/** A form's only text, as it was left. Once it is sent, it is set to "" or forgotten. */
export function useKeptText(name: FormName) {
  const [{ text }, change] = useKeptForm(name, NOTHING_TYPED)
  const setText = (next: string | ((before: string) => string)) =>
    change((now) => ({ text: typeof next === 'string' ? next : next(now.text) }))
  return [text, setText] as const
}
