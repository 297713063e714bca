const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/

/** As many as a number has without its country's. */
const PHONE_DIGITS = 9

export const hasPhone = (typed: string) => typed.replace(/\D/g, '').length >= PHONE_DIGITS

/** Whether somebody can be reached at what was typed. The server tells an address from a number. */
export const isContact = (typed: string) =>
  typed.includes('@') ? EMAIL.test(typed.trim()) : hasPhone(typed)
