import type { CompanyTransaction } from '@/core/api/records/company'

import { newId } from '../ids'
import type { World } from '../world'

type Move = Pick<CompanyTransaction, 'amountCents' | 'notes'> &
  Partial<Pick<CompanyTransaction, 'type' | 'channel'>>

/** Below 0 the money goes out. Left out, `type` is a booking, or what comes back of one. */
export function payIntoCompany(world: World, companyId: string, move: Move) {
  const company = world.companies.get(companyId)
  if (!company || move.amountCents === 0) return
  company.walletCents += move.amountCents
  company.transactions.unshift({
    id: newId(),
    type: move.amountCents > 0 ? 'refund' : 'booking',
    channel: null,
    at: new Date(world.now()).toISOString(),
    ...move,
  })
}
