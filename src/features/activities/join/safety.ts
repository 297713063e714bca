import { normalizePhone } from '@/rules'

/** Whom to call if something happens, and that the risks are known. */
export type Safety = { name: string; phone: string; accepted: boolean }

export const NO_SAFETY: Safety = { name: '', phone: '', accepted: false }

export const isPhone = (phone: string) => normalizePhone(phone, ['KE']) !== null

export const isSafetyKnown = ({ name, phone, accepted }: Safety) =>
  name.trim().length >= 2 && isPhone(phone) && accepted

export const safetyBody = ({ name, phone, accepted }: Safety) => ({
  emergency_name: name.trim(),
  emergency_phone: phone,
  accept_waiver: accepted,
})
