import { useEffect, useState } from 'react'

import { keepForm, keptForm, type FormName } from './keptForms'

/** The state of a long form, as it was left. `start` is how it begins, and always the same object. */
export function useKeptForm<Form extends object>(name: FormName, start: Form) {
  const [form, setForm] = useState(start)

  useEffect(() => {
    let isOpen = true
    void keptForm(name).then(({ typed }) => {
      // Whoever was faster than the phone's memory has begun anew.
      if (isOpen && typed) setForm((now) => (now === start ? { ...start, ...typed } : now))
    })
    return () => {
      isOpen = false
    }
  }, [name, start])

  useEffect(() => {
    if (form !== start) void keepForm(name, { typed: form })
  }, [name, start, form])

  const change = (part: Partial<Form> | ((before: Form) => Partial<Form>)) =>
    setForm((before) => ({ ...before, ...(typeof part === 'function' ? part(before) : part) }))
  return [form, change] as const
}
