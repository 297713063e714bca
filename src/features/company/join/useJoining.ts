import { useQueryClient } from '@tanstack/react-query'

import { useAction } from '@/core/actions/useAction'
import { api, needReply } from '@/core/api/client'
import type { MyCompany } from '@/core/api/records/company'
import { isRefusal } from '@/core/api/refusal'
import { refresh } from '@/core/cache/refresh'
import { openInTabs } from '@/core/nav/openInTabs'
import { useWhenInFront } from '@/core/nav/useWhenInFront'
import { useSignInWith } from '@/core/session/useSignInWith'

export type NewAccount = { phone: string; full_name: string; password: string }

/** Takes up the invitation behind a link, which works once, and goes on to the company. */
export function useJoining(token: string, companyName: string) {
  const client = useQueryClient()
  const whenInFront = useWhenInFront()
  const signInWith = useSignInWith()
  const { run, busy, error } = useAction()

  // Not through the cache: that is emptied when somebody signs in. Whoever has joined and can’t be
  // told where finds it in the list of their companies.
  const findPlace = async () => {
    const mine = await api<MyCompany[]>('GET', '/companies/mine').catch(() => [])
    return mine.find(({ status, company }) => status === 'active' && company.name === companyName)
      ?.company.id
  }
  const open = (id: string | undefined) => {
    void refresh(client, 'company', id)
    whenInFront(() => openInTabs(id ? { pathname: '/company/[id]', params: { id } } : '/company'))
  }

  const claim = async () => {
    try {
      const reply = api<{ companyId: string }>('POST', '/companies/invites/claim', { token })
      return (await needReply(reply)).companyId
    } catch (failure) {
      // Whoever has used it, maybe without hearing of it, is in the company.
      const mayBeUsed = !isRefusal(failure) || isRefusal(failure, 'INVITE_NOT_FOUND')
      const id = mayBeUsed ? await findPlace() : undefined
      if (id) return id
      throw failure
    }
  }

  return {
    busy,
    error,
    join: () => void run(async () => open(await claim())),
    signUp: ({ phone, full_name, password }: NewAccount) =>
      void run(async () => {
        await signInWith('/auth/register/invite', { token, phone, full_name, password })
        open(await findPlace())
      }),
  }
}
