import { queryOptions, useQueryClient } from '@tanstack/react-query'
import { router } from 'expo-router'

import { useAction } from '@/core/actions/useAction'
import { useSendOnce } from '@/core/actions/useSendOnce'
import { api, ApiError, currentToken } from '@/core/api/client'
import type { DeletionCheck } from '@/core/api/records/user'
import { whileLeaving } from '@/core/realtime/useClosedAccount'
import { useAuth } from '@/core/session/AuthProvider'
import { isSure, tell } from '@/core/ui/dialog'

import { useWithdrawal, type Withdrawal } from '../withdraw/useWithdrawal'

const checkDeletion = () => api<DeletionCheck>('GET', '/users/me/deletion')

export const deletionQuery = queryOptions({
  queryKey: ['account-deletion'],
  queryFn: checkDeletion,
})

export type Goodbye = { confirm: string; password: string; reason: string }

/** The server knows nobody any more by what this phone signs in with, if it still has something. */
async function isGone(failure: unknown) {
  if (failure instanceof ApiError && failure.status === 401 && (await currentToken())) return true
  throw failure
}

/** What leads to the end of an account, one at a time: the wallet is emptied, then all is deleted. */
export function useDeletion() {
  const client = useQueryClient()
  const { signOut, refresh } = useAuth()
  const { run, busy, error } = useAction()
  const sendOnce = useSendOnce()
  const { withdraw, onItsWay } = useWithdrawal()

  const checkAgain = () => client.invalidateQueries({ queryKey: deletionQuery.queryKey })

  const emptyWallet = (withdrawal: Withdrawal, after: () => void) =>
    run(async () => {
      await withdraw(withdrawal).catch((failure: unknown) => {
        // The balance, or what else is in the way, may have changed.
        void checkAgain()
        throw failure
      })
      after()
      refresh().catch(() => {})
      await checkAgain()
    })

  const deleteAccount = async ({ confirm, password, reason }: Goodbye) => {
    const sure = await isSure({
      title: 'Delete your account?',
      message: 'This can’t be undone.',
      yes: 'Delete',
    })
    if (!sure) return
    const body = { confirm, password: password || undefined, reason: reason.trim() || undefined }
    await run(async () => {
      try {
        await whileLeaving(async () => {
          await sendOnce({
            what: 'delete',
            send: () => api('POST', '/users/me/delete', body),
            find: () => checkDeletion().then(() => false, isGone),
          })
          await signOut()
        })
      } catch (failure) {
        void checkAgain()
        throw failure
      }
      router.replace('/(auth)/signin')
      void tell(
        'Account deleted',
        'You’ve been signed out everywhere. You can open a new account with the same number any time.',
      )
    })
  }

  return { busy, error, emptyWallet, deleteAccount, hasLeft: onItsWay !== undefined }
}
