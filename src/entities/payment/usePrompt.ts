import { useQueryClient } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useState } from 'react'

import { needReply } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import { serverNow } from '@/core/api/serverClock'
import { openBrowser } from '@/core/device/browser'
import { haptics } from '@/core/device/haptics'

import { usePaymentAttempt } from './attempt'
import { usePaying } from './usePaying'

/** What the server answers when it has sent a prompt, or has a card page ready. */
export type Asked = { attempt_id: string; checkout_url?: string }

/** The last prompt or card page of this visit. */
export type Sent = { by: 'mpesa' | 'card'; at: number; cardPage: string | null }

type PromptOptions = {
  /** Whether there is still something to pay, as `usePaying` asks it. */
  isDue: () => Promise<boolean>
  /** What it is of all that is sold at the same address. */
  which?: string
  /** The one that the server's record names: sent from another phone, or before a restart. */
  named?: string | null
  /** Not for screens that wait for the thing itself to say that it is paid. */
  onPaid?: () => void
}

/** Asks for money by an M-Pesa prompt or on a card page, and follows that until it is answered. */
export function usePrompt({ isDue, which, named = null, onPaid }: PromptOptions) {
  const client = useQueryClient()
  const { pay, busy, error, clearError, wish } = usePaying(isDue, which)
  const [sent, setSent] = useState<Sent | null>(null)
  const [pageError, setPageError] = useState<string | null>(null)

  const [followed, setFollowed] = useState(named)
  // The record names an attempt only until it is answered. How it went is still to be told.
  const [lastNamed, setLastNamed] = useState(named)
  if (named !== null && named !== lastNamed) {
    setLastNamed(named)
    setFollowed(named)
  }

  const { status, failed } = usePaymentAttempt(followed)
  const isPaid = status === 'succeeded'
  const tell = useEffectEvent(() => {
    if (!onPaid) return
    haptics.success()
    onPaid()
  })
  useEffect(() => {
    if (isPaid) tell()
  }, [isPaid, followed])

  /** Not waited for: people can come back to the app and leave the page open behind it. */
  const openCardPage = (url: string) =>
    void openBrowser(url).then(
      () => {
        void client.invalidateQueries({ queryKey: ['payment-attempt'] })
        void isDue().catch(() => {})
      },
      (failure: unknown) => setPageError(errorMessage(failure)),
    )

  const follow = ({ attempt_id, checkout_url }: Asked) => {
    const cardPage = checkout_url ?? null
    setFollowed(attempt_id)
    setSent({ by: cardPage ? 'card' : 'mpesa', at: serverNow(), cardPage })
    if (cardPage) openCardPage(cardPage)
  }

  const run = (work: () => Promise<void>) =>
    pay(async () => {
      setPageError(null)
      try {
        await work()
      } catch (failure) {
        // Another one may be on its way, so the last one's end says nothing any more.
        setFollowed((current) => (current === followed ? null : current))
        throw failure
      }
    })

  return {
    /** `send` makes the server ask the payer. */
    ask: (send: () => Promise<Asked | null>) => run(async () => follow(await needReply(send()))),
    /** For payments in several steps, which `follow` what they end with. */
    run,
    follow,
    /** Stops following it. Should it be paid after all, the thing that is paid for will say so. */
    giveUp: () => setFollowed(null),
    openCardPage,
    /** For `postOnce`, in whatever asks for this money. */
    wish,

    busy,
    error: pageError ?? error,
    clearError,
    sent,
    isFollowing: followed !== null,
    isPaid,
    /** Why it failed: a key of `PAYMENT_FAILURE`, or a code without words of its own. */
    failed,
    /** The payer hasn't answered yet. */
    isWaiting: followed !== null && !isPaid && !failed,
  }
}
