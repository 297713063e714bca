import { useEffect, useRef } from 'react'

import { announce } from '@/core/device/announce'
import { useIsInFront } from '@/core/nav/useIsInFront'
import { useWhen } from '@/core/nav/useWhenInFront'

/**
 * Gives `say`, by which a screen reader tells what came with a new screen, or stands nowhere. It speaks
 * only for the screen in front: the last thing that was said behind it comes once people are back.
 */
export function useSay() {
  const whenInFront = useWhen(useIsInFront())
  return (text: string) => whenInFront(() => announce(text))
}

/**
 * Says a text each time that it changes, or comes up. What is there from the start stands on the page
 * when people come to it.
 */
export function useSayChanges(text: string | undefined) {
  const say = useSay()
  const known = useRef(text)
  useEffect(() => {
    if (text !== undefined && text !== known.current) say(text)
    known.current = text
  }, [say, text])
}
