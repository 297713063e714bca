import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { isRefusal } from '@/core/api/refusal'
import type { Wish } from '@/core/api/wishes'
import { useWhenInFront } from '@/core/nav/useWhenInFront'

import { isBeingAsked } from './attempt'

const ASK_AGAIN_MS = 3000

/**
 * Runs what takes money, like `useAction`, and takes it once: before each payment the server is
 * asked what stands, and again after one that failed, until that is known. It may have been made all
 * the same, when only its answer got lost; or from another phone.
 *
 * `isDue` asks whether there is still something to pay. It fails as long as nobody can say, and
 * shows what has become of the payment when nothing is due any more. One press may ask it twice.
 *
 * `which` tells apart what is sold at the same address.
 */
export function usePaying(isDue: () => Promise<boolean>, which = '') {
  const { run, clearError, ...action } = useAction()
  const running = useRef(false)
  const [asking, setAsking] = useState(false)
  const whenHeard = useWhenInFront()

  const wish: Wish = {
    place: (path) => `${path} ${which}`,
    // An earlier prompt was cancelled, or ran out: this press is to send another one.
    isOver: async (reply) => !(await isBeingAsked(reply)) && isDue(),
    // Else people would read “paid” of what they have paid for the last time.
    mustBeSure: true,
    // Whoever has left before the answer doesn't know of it, and may press again.
    whenHeard,
  }

  const ask = async () => {
    const due = await isDue()
    if (!due) clearError()
    return due
  }

  const pay = (work: () => Promise<void>) =>
    run(async () => {
      running.current = true
      try {
        if (await ask()) await work()
      } catch (failure) {
        setAsking(true)
        throw failure
      } finally {
        running.current = false
      }
    })

  const askMeanwhile = useEffectEvent(async () => {
    // The next payment asks for itself.
    if (running.current) return
    try {
      await ask()
    } catch (failure) {
      // A refusal is an answer too.
      if (!isRefusal(failure)) return
    }
    setAsking(false)
  })
  useEffect(() => {
    if (!asking) return
    let timer: ReturnType<typeof setTimeout> | undefined
    let stopped = false
    const askOn = async () => {
      await askMeanwhile()
      if (!stopped) timer = setTimeout(() => void askOn(), ASK_AGAIN_MS)
    }
    void askOn()
    return () => {
      stopped = true
      clearTimeout(timer)
    }
  }, [asking])

  return {
    ...action,
    clearError,
    pay,
    /** For `postOnce`. */
    wish,
  }
}
