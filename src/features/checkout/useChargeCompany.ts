import { payWithCompany, type CompanyRequest } from '@/entities/payment/payWithCompany'
import type { Payers } from '@/entities/payment/usePayers'

import { useAfterPaying } from './useAfterPaying'

/** Has the chosen company pay for a held booking, and goes on with its answer, if there is one. */
export function useChargeCompany({ company, request }: Payers) {
  const { goOnWith } = useAfterPaying()
  return async (bookingId: string, more?: Partial<CompanyRequest>) => {
    if (!company || !request) return
    const reply = await payWithCompany(bookingId, company.company.name, { ...request, ...more })
    if (reply) goOnWith(reply, bookingId, company.company)
  }
}
