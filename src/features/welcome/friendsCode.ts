import { api } from '@/core/api/client'
import { forgetForm } from '@/core/forms/keptForms'

/**
 * Turns the code on the form of somebody new into credit, and forgets the form. Their account
 * stands, whatever becomes of it.
 */
export async function claimFriendsCode(typed: string) {
  void forgetForm('account')
  const code = typed.trim()
  if (code) await api('POST', '/referrals/claim', { code }).catch(() => {})
}
