import { normalizePhone } from '@/rules'

const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/

/** As many as a number has without its country's. */
const PHONE_DIGITS = 9

export const hasPhone = (typed: string) => typed.replace(/\D/g, '').length >= PHONE_DIGITS

/** Whether somebody can be reached at what was typed. The server tells an address from a number. */
export const isContact = (typed: string) =>
  typed.includes('@') ? EMAIL.test(typed.trim()) : hasPhone(typed)

/** Whether somebody is reached by what was typed. */
export const isReachedBy = (
  typed: string,
  { email, phone }: { email?: string | null; phone?: string | null },
) =>
  typed.includes('@')
    ? email?.toLowerCase() === typed.trim().toLowerCase()
    : normalizePhone(phone ?? '') === normalizePhone(typed)
