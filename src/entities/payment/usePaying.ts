import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { useAction } from '@/core/actions/useAction'
import { isRefusal } from '@/core/api/refusal'

const ASK_AGAIN_MS = 3000

/**
 * Runs what takes money, like `useAction`, and takes it once. A call that failed may have done its
 * work all the same, when only the answer got lost. So the server is asked what stands: at once,
 * until that is known, and again before the next call.
 *
 * `isDue` asks whether there is still something to pay. It fails as long as nobody can say, and
 * shows what has become of the payment when nothing is due any more.
 */
export function usePaying(isDue: () => Promise<boolean>) {
  const { run, clearError, ...action } = useAction()
  const hasFailed = useRef(false)
  const running = useRef(false)
  const [asking, setAsking] = useState(false)

  const ask = async () => {
    const due = await isDue()
    setAsking(false)
    if (!due) {
      hasFailed.current = false
      clearError()
    }
    return due
  }

  const pay = (work: () => Promise<void>) =>
    run(async () => {
      running.current = true
      try {
        if (hasFailed.current && !(await ask())) return
        await work()
        hasFailed.current = false
      } catch (failure) {
        hasFailed.current = true
        setAsking(true)
        throw failure
      } finally {
        running.current = false
      }
    })

  const askMeanwhile = useEffectEvent(async () => {
    // The next call asks for itself.
    if (running.current) return
    await ask().catch((failure: unknown) => {
      // That is an answer too.
      if (isRefusal(failure)) setAsking(false)
    })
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

  return { ...action, pay }
}
