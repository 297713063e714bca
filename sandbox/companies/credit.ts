import { COMPANY_INVOICE_NET_DAYS, DAY_MS, formatKes, invoicePeriodOf } from '@/rules'

import { iso } from '../http'
import { newId } from '../ids'
import type { StoredListing } from '../listings/records'
import { sendPush } from '../notifications/push'
import { chargeSavedCard } from '../payments/attempts'
import type { Payment } from '../payments/records'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import type { Company } from './records'
import { approversIn } from './rights'
import { payIntoCompany } from './wallet'

/* What a company pays when its wallet is too low: with its card, else on its next invoice. */

/** Of all invoices, also of the one that is still being written. */
export const owedOnAccount = ({ invoices }: Company) =>
  invoices.reduce((sum, { amountCents, paidCents }) => sum + amountCents - paidCents, 0)

const isActive = ({ status }: Company) => status === 'active'

/** An overdue invoice pauses the credit, and so does ZUVO with the company. */
export const creditLeft = (company: Company) =>
  !isActive(company) || company.invoices.some(({ status }) => status === 'overdue')
    ? 0
    : Math.max(0, company.creditLimitCents - owedOnAccount(company))

/** What its wallet could pay with `moreCents` added; nothing while ZUVO has paused the company. */
const inWallet = (company: Company, moreCents = 0) =>
  isActive(company) ? Math.max(0, company.walletCents + moreCents) : 0

/** A card that was refused counts as none until it is changed. */
const isCharged = (company: Company, mode: Company['card']['mode']) => {
  const { card, lastFailedAt, mode: chosen } = company.card
  return isActive(company) && chosen === mode && card !== null && !card.paused && !lastFailedAt
}

/** What its card brings in when the wallet is low, where it is set to that. */
const topUpCents = (company: Company): number =>
  isCharged(company, 'top_up') ? (company.card.topupAmountCents ?? 0) : 0

/** What may go on the invoice at a place. */
function onAccount(company: Company, listing?: StoredListing): number {
  const { acceptsInvoice, invoiceMaxCents } = listing?.inside ?? {}
  return acceptsInvoice ? Math.min(creditLeft(company), invoiceMaxCents ?? Infinity) : 0
}

/** How much the company can pay there now, wherever that comes from. */
export const fundsOf = (company: Company, listing?: StoredListing): number =>
  isCharged(company, 'per_booking')
    ? Infinity
    : inWallet(company, topUpCents(company)) + onAccount(company, listing)

const fundsWithoutCard = (company: Company, listing?: StoredListing): number =>
  inWallet(company) + onAccount(company, listing)

function chargeCard(sandbox: Sandbox, company: Company, amountCents: number): boolean {
  const isPaid = chargeSavedCard(sandbox, {
    forId: company.id,
    purpose: 'company-topup',
    amountCents,
    text: `${company.name}, company wallet`,
    isRefused: company.card.isRefused,
  })
  if (isPaid) {
    payIntoCompany(sandbox.world, company.id, { ...CARD_TOPUP, amountCents })
    return true
  }
  // It isn't charged again until it is changed, so this is told once.
  company.card.lastFailedAt = iso(sandbox.world.now())
  tellApprovers(sandbox, company, {
    title: `The card of ${company.name} was refused`,
    body: `${formatKes(amountCents)} didn’t reach its wallet. Update the card or top up another way.`,
  })
  return false
}
const CARD_TOPUP = { type: 'topup', channel: 'card', notes: 'By itself' } as const

/** Tells those who look after the company's money what has become of its wallet. */
function tellApprovers(sandbox: Sandbox, company: Company, news: { title: string; body: string }) {
  for (const person of approversIn(sandbox.world, company)) {
    sendPush(sandbox, person, { ...news, route: `/company/${company.id}?tab=wallet` })
  }
}

/**
 * What the company owes is paid from its wallet whenever money has come in, the oldest first. `neededCents`
 * stay there for something else.
 */
export function payInvoices(world: World, company: Company, neededCents = 0) {
  for (const invoice of company.invoices.toReversed()) {
    const owedCents = invoice.amountCents - invoice.paidCents
    const cents = Math.min(owedCents, inWallet(company, -neededCents))
    if (cents <= 0) continue
    payIntoCompany(world, company.id, {
      type: 'invoice',
      amountCents: -cents,
      notes: invoice.number,
    })
    invoice.paidCents += cents
    if (invoice.paidCents === invoice.amountCents) invoice.status = 'paid'
  }
}

/** The company's card brings a low wallet up, where it is set to that. */
export function refill(sandbox: Sandbox, company: Company) {
  if (company.walletCents < (company.card.topupBelowCents ?? 0)) topUpByCard(sandbox, company)
}

/** `neededCents` are for a payment that follows at once. */
function topUpByCard(sandbox: Sandbox, company: Company, neededCents = 0) {
  const amountCents = topUpCents(company)
  if (amountCents === 0 || !chargeCard(sandbox, company, amountCents)) return
  payInvoices(sandbox.world, company, neededCents)
  tellApprovers(sandbox, company, {
    title: `${formatKes(amountCents)} topped up by card`,
    body: `The wallet of ${company.name} was running low.`,
  })
}

/** The invoice of this half of the month. */
function invoiceNow(world: World, company: Company) {
  const { key, endsAt } = invoicePeriodOf(world.now())
  const open = company.invoices.find(({ period }) => period === key)
  if (open) return open
  const invoice = {
    id: newId(),
    period: key,
    status: 'open',
    amountCents: 0,
    paidCents: 0,
    number: `${company.ref.replace('CO', 'INV')}-${key}`,
    dueAt: iso(endsAt + COMPANY_INVOICE_NET_DAYS * DAY_MS),
  }
  company.invoices.unshift(invoice)
  return invoice
}

/**
 * Whether the company can pay so much there now. What only its card can add is charged at once, and in
 * the wallet then. A top-up that wouldn't be enough isn't charged.
 */
export function secureFunds(
  sandbox: Sandbox,
  company: Company,
  amountCents: number,
  listing?: StoredListing,
): boolean {
  const canPay = () => amountCents <= fundsWithoutCard(company, listing)
  const missingCents = amountCents - company.walletCents
  if (isCharged(company, 'per_booking')) {
    if (missingCents > 0) chargeCard(sandbox, company, missingCents)
  } else if (!canPay() && amountCents <= fundsOf(company, listing)) {
    topUpByCard(sandbox, company, amountCents)
  }
  return canPay()
}

/** Puts on the invoice what the wallet lacks for a payment, and gives that part. */
export function bookOnAccount(
  world: World,
  company: Company,
  amountCents: number,
): Payment['onInvoice'] {
  const missingCents = amountCents - inWallet(company)
  if (missingCents <= 0) return undefined
  const invoice = invoiceNow(world, company)
  invoice.amountCents += missingCents
  if (invoice.status === 'paid') invoice.status = 'open'
  return { invoiceId: invoice.id, cents: missingCents }
}

/** The invoice that a payment still waits for. */
export function unpaidInvoice(world: World, { companyId, onInvoice }: Payment) {
  const invoice = world.companies
    .get(companyId ?? '')
    ?.invoices.find(({ id }) => id === onInvoice?.invoiceId)
  return invoice && invoice.paidCents < invoice.amountCents ? invoice : undefined
}

/** Invoices go out at the end of their half of the month. Unpaid in time, they pause the credit. */
export function followInvoices({ world }: Sandbox) {
  for (const { invoices } of world.companies.values()) {
    for (const invoice of invoices) {
      if (invoice.status === 'paid') continue
      const isOut = invoicePeriodOf(world.now()).key !== invoice.period
      if (isOut) invoice.status = world.now() > Date.parse(invoice.dueAt) ? 'overdue' : 'due'
    }
  }
}
