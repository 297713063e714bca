import { useEffect, useRef, useState } from 'react'

import { keepForm, keptForm, type FormName } from './keptForms'

const asItIs = (typed: object) => typed

/**
 * The state of a long form, as it was left. `start` is how it begins, and always the same object. What
 * changes after people have left, since an answer came late, is as they find it the next time. `read`
 * understands what an earlier version of the app has kept, and when.
 */
export function useKeptForm<Form extends object>(
  name: FormName,
  start: Form,
  read: (typed: object, keptAt: number) => object = asItIs,
) {
  const [form, setForm] = useState(start)
  const isOpen = useRef(true)

  useEffect(() => {
    isOpen.current = true
    let isSame = true
    void keptForm(name).then(({ typed, at = 0 }) => {
      if (!isSame || !typed) return
      // Whoever was faster than the phone's memory has begun anew.
      setForm((now) => (now === start ? { ...start, ...read(typed, at) } : now))
    })
    return () => {
      isOpen.current = false
      isSame = false
    }
  }, [name, start, read])

  useEffect(() => {
    if (form !== start) void keepForm(name, { typed: form })
  }, [name, start, form])

  const change = (part: Partial<Form> | ((before: Form) => Partial<Form>)) => {
    const next = (before: Form) => ({
      ...before,
      ...(typeof part === 'function' ? part(before) : part),
    })
    if (isOpen.current) return setForm(next)
    void keptForm(name).then(
      ({ typed }) => typed && keepForm(name, { typed: next({ ...start, ...typed }) }),
    )
  }
  return [form, change] as const
}
