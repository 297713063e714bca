import { useNavigation } from 'expo-router'
import { useEffect, useEffectEvent } from 'react'

import { HOUR_MS } from '@/rules'

import { dropForm, keepForm, keptForm, type FormName } from './keptForms'

type Restore<Edits> = (edits: Edits) => void

/**
 * Keeps what somebody is changing about something that is there already, since the phone may close
 * the app behind its camera or gallery. Whoever leaves the screen gives it up. `edits` is null while
 * all is saved; `restore` puts them back.
 */
export function useKeptEdits<Edits extends object>(
  name: FormName,
  edits: Edits | null,
  restore: Restore<Edits>,
) {
  useRecentEdits(name, edits, restore)
  useGivenUp(name)
}

/**
 * The same, also for whoever has left the screen. It has to say what isn't saved yet; much later
 * nobody would expect it there.
 */
export function useRecentEdits<Edits extends object>(
  name: FormName,
  edits: Edits | null,
  restore: Restore<Edits>,
) {
  const putBack = useEffectEvent((kept: Edits) => {
    // Whoever was faster than the phone's memory has begun anew.
    if (!edits) restore(kept)
  })
  // Reads before the effect below finds that nothing has been changed yet.
  useEffect(() => {
    let isOpen = true
    void keptForm(name, HOUR_MS).then(({ typed }) => {
      if (isOpen && typed) putBack(typed as Edits)
    })
    return () => {
      isOpen = false
    }
  }, [name])

  const keep = useEffectEvent(() => (edits ? keepForm(name, { typed: edits }) : dropForm(name)))
  const text = JSON.stringify(edits)
  useEffect(() => void keep(), [text])
}

/** Gives them up with the screen, which calls this itself where the form is only one of its tabs. */
export function useGivenUp(name: FormName) {
  const navigation = useNavigation()
  useEffect(
    () => navigation.addListener('beforeRemove', () => void dropForm(name)),
    [navigation, name],
  )
}
