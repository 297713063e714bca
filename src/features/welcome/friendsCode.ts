import { useQueryClient } from '@tanstack/react-query'
import { useEffect } from 'react'

import { api, ApiError } from '@/core/api/client'
import { errorMessage } from '@/core/api/errorMessage'
import type { CurrentUser } from '@/core/api/records/user'
import { isRefusal } from '@/core/api/refusal'
import { storage } from '@/core/device/storage'
import { t } from '@/core/i18n/language'
import { tell } from '@/core/ui/dialog'

const STORAGE_KEY = 'zuvo.friends-code'
const RETRY_MS = 15_000
/** Nobody waits longer at the end of a sign-up. */
const SOON = { patienceMs: 5000 }

/** What somebody new has typed, until the server has said what it is worth. */
type KeptCode = { userId: string; code: string; isSent?: boolean }

const keep = (kept: KeptCode) => storage.set(STORAGE_KEY, JSON.stringify(kept)).catch(() => {})

/** People who sign up have one field for both kinds: what isn't a friend's may be a promo code. */
async function turnIntoCredit(code: string) {
  try {
    await api('POST', '/referrals/claim', { code }, SOON)
  } catch (notFriends) {
    if (!isRefusal(notFriends, 'REFERRAL_CODE_INVALID')) throw notFriends
    await api('POST', '/credits/redeem', { code }, SOON).catch((failure: unknown) => {
      throw isRefusal(failure, 'PROMO_CODE_INVALID') ? notFriends : failure
    })
  }
}

/** The person may be signed out, or too fast: that says nothing about the code. */
const isAnswer = (failure: unknown) =>
  isRefusal(failure) && !(failure instanceof ApiError && [401, 429].includes(failure.status))

const isUsed = (failure: unknown) =>
  isRefusal(failure, 'REFERRAL_ALREADY_CLAIMED') || isRefusal(failure, 'PROMO_ALREADY_USED')

type Outcome = 'nothing' | 'answered' | 'unanswered'

async function tryKept(userId: string): Promise<Outcome> {
  const kept = await storage
    .get(STORAGE_KEY)
    .then((text) => JSON.parse(text ?? 'null') as KeptCode | null)
    .catch(() => null)
  if (kept?.userId !== userId) return 'nothing'
  try {
    await turnIntoCredit(kept.code)
  } catch (failure) {
    if (!isAnswer(failure)) {
      await keep({ ...kept, isSent: true })
      return 'unanswered'
    }
    // Used by the request whose answer got lost.
    if (!kept.isSent || !isUsed(failure)) {
      const again = t('You can still enter a code in your profile, under “Invite friends”.')
      void tell(t('Your code brought no credit'), `${errorMessage(failure)} ${again}`)
    }
  }
  await storage.remove(STORAGE_KEY).catch(() => {})
  return 'answered'
}

let trying: Promise<Outcome> | undefined

/** One try at a time: the second would hear that the code is used. */
const claimKept = (userId: string) =>
  (trying ??= tryKept(userId).finally(() => {
    trying = undefined
  }))

/**
 * Turns the code on the form of somebody new into credit. Their account stands, whatever becomes of
 * it.
 */
export async function claimFriendsCode(typed: string, { id }: CurrentUser) {
  const code = typed.trim()
  if (!code) return
  await keep({ userId: id, code })
  await claimKept(id)
}

/** Tries it again for as long as there was no answer: after a first booking it would be too late. */
export function useFriendsCode(userId: string | undefined) {
  const client = useQueryClient()
  useEffect(() => {
    if (!userId) return
    let timer: ReturnType<typeof setTimeout> | undefined
    let isOver = false
    const claim = async () => {
      const outcome = await claimKept(userId)
      if (outcome === 'answered') void client.invalidateQueries({ queryKey: ['referrals'] })
      if (outcome === 'unanswered' && !isOver) timer = setTimeout(() => void claim(), RETRY_MS)
    }
    void claim()
    return () => {
      isOver = true
      clearTimeout(timer)
    }
  }, [client, userId])
}
