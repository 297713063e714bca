import type { Wish } from '@/core/api/wishes'
import { payWithCompany, type CompanyRequest } from '@/entities/payment/payWithCompany'
import type { Payers } from '@/entities/payment/usePayers'

import { useAfterPaying } from './useAfterPaying'

/** What was held and is paid for at once, with the wish of the button that does both. */
export type HeldToPay = { bookingId: string; amountCents: number; wish: Wish }

/** Has the chosen company pay for a held booking, and goes on with its answer, if there is one. */
export function useChargeCompany({ company, request }: Payers) {
  const { goOnWith } = useAfterPaying()
  return async ({ bookingId, wish }: HeldToPay, more?: Partial<CompanyRequest>) => {
    if (!company || !request) return
    const wanted = { ...request, ...more }
    const reply = await payWithCompany(bookingId, company.company.name, wanted, wish)
    if (reply) goOnWith(reply, bookingId, company.company)
  }
}
