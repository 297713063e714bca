import type { CompanyTransaction } from '@/core/api/records/company'

import { newId } from '../ids'
import type { Payment } from '../payments/records'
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

/** Credit isn’t money: what was never paid comes off the invoice, and only the rest is the wallet’s. */
export function giveCompanyBack(world: World, payment: Payment, { amountCents, ...move }: Move) {
  const { companyId = '' } = payment
  const offInvoiceCents = takeOffInvoice(world, payment, amountCents)
  payIntoCompany(world, companyId, { ...move, amountCents: amountCents - offInvoiceCents })
}

/** Gives how much that was. */
function takeOffInvoice(world: World, payment: Payment, mostCents: number): number {
  const { companyId = '', onInvoice } = payment
  const invoice = world.companies
    .get(companyId)
    ?.invoices.find(({ id }) => id === onInvoice?.invoiceId)
  if (!invoice || !onInvoice) return 0
  const cents = Math.min(mostCents, onInvoice.cents, invoice.amountCents - invoice.paidCents)
  invoice.amountCents -= cents
  if (invoice.amountCents === invoice.paidCents) invoice.status = 'paid'
  payment.onInvoice =
    cents < onInvoice.cents ? { ...onInvoice, cents: onInvoice.cents - cents } : undefined
  return cents
}
