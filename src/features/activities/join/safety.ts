import { normalizePhone } from '@/rules'

/** Whom to call if something happens, and that the risks are known. */
export type Safety = { name: string; phone: string; accepted: boolean }

export const NO_SAFETY: Safety = { name: '', phone: '', accepted: false }

export const isPhone = (phone: string) => normalizePhone(phone, ['KE']) !== null

/** What is still to be filled in; undefined when nothing is. */
export function whatSafetyLacks({ name, phone, accepted }: Safety): string | undefined {
  if (name.trim().length < 2) return 'Say whom to call in an emergency.'
  if (!isPhone(phone)) return 'Enter the phone number of your emergency contact.'
  return accepted ? undefined : 'Tick the box about the risks.'
}

export const safetyBody = ({ name, phone, accepted }: Safety) => ({
  emergency_name: name.trim(),
  emergency_phone: phone,
  accept_waiver: accepted,
})
