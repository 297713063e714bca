import { newId } from '../ids'
import type { World } from '../world'

/** Below 0 the money goes out. */
export function payIntoCompany(
  world: World,
  companyId: string,
  { amountCents, notes }: { amountCents: number; notes: string },
) {
  const company = world.companies.get(companyId)
  if (!company || amountCents === 0) return
  company.walletCents += amountCents
  company.transactions.unshift({
    id: newId(),
    type: amountCents > 0 ? 'refund' : 'booking',
    channel: null,
    at: new Date(world.now()).toISOString(),
    notes,
    amountCents,
  })
}
