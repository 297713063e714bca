import { normalizePhone } from '@/rules'

import { refuse } from '../refusal'
import type { Person } from '../world'

/** The number as people type it, or their own when they typed none. */
export function phoneToAsk(payer: Person, typed: unknown): string {
  if (typed === undefined || typed === '') return payer.phone
  return normalizePhone(String(typed), ['KE']) ?? refuse(400, 'PHONE_INVALID')
}
