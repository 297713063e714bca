import { api } from '@/core/api/client'

/** Turns the code that somebody new came with into credit. Their account stands, whatever becomes of it. */
export async function claimFriendsCode(typed: string) {
  const code = typed.trim()
  if (code) await api('POST', '/referrals/claim', { code }).catch(() => {})
}
