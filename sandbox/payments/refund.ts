import type { RefundShare } from '@/core/api/records/payment'
import { shareRefund } from '@/rules'

import { giveCompanyBack } from '../companies/wallet'
import type { Sandbox } from '../sandbox'
import type { World } from '../world'
import { leftOf, type Payment, type WalletMove } from './records'
import { sendToCard, sendToPhone, type Back } from './sentBack'
import { moveMoney } from './wallet'

const shareOut = (payments: readonly Payment[], cents: number) =>
  shareRefund(cents, payments.map(leftOf))

/** Gives money back to all who paid, in proportion. Nobody gets more than they paid. */
export function refund(
  sandbox: Sandbox,
  payments: readonly Payment[],
  { cents, type, notes }: { cents: number; type: WalletMove['type']; notes: string },
) {
  const shares = shareOut(payments, cents)
  const toPeople = new Map<string, number>()
  payments.forEach((payment, index) => {
    const share = shares[index] ?? 0
    if (share === 0) return
    payment.refundedCents = (payment.refundedCents ?? 0) + share
    const { companyId, payerId, by } = payment
    if (companyId) giveCompanyBack(sandbox.world, payment, { amountCents: share, notes })
    else if (payerId && by !== 'family') {
      toPeople.set(payerId, (toPeople.get(payerId) ?? 0) + share)
    } else giveBack(sandbox, payment, { cents: share, notes })
  })
  // Who paid from two pockets reads one line.
  for (const [payerId, amountCents] of toPeople) {
    moveMoney(sandbox, payerId, { type, amountCents, notes })
  }
}

/** When the host cancels, a card payer has the card company's fee back too: from ZUVO. */
export function refundCardFees(sandbox: Sandbox, payments: readonly Payment[], ref: string) {
  for (const payment of payments) {
    const { cardFeeCents = 0 } = payment
    if (cardFeeCents > 0) {
      giveBack(sandbox, payment, {
        cents: cardFeeCents,
        notes: `Card fee, ${ref}`,
        type: 'cancellation_refund',
      })
    }
  }
}

/** Who would get how much back. */
export const refundShares = (
  world: World,
  payments: readonly Payment[],
  { cents, buyerId }: { cents: number; buyerId: string },
) => byPayer(world, payments, buyerId, shareOut(payments, cents))

/** Who has got how much back so far. */
export const refundedShares = (world: World, payments: readonly Payment[], buyerId: string) =>
  byPayer(
    world,
    payments,
    buyerId,
    payments.map(({ refundedCents = 0 }) => refundedCents),
  )

/** `cents` has the share of each payment. */
function byPayer(
  world: World,
  payments: readonly Payment[],
  buyerId: string,
  cents: readonly number[],
): RefundShare[] {
  const found: RefundShare[] = []
  payments.forEach((payment, index) => {
    const share = { ...goesTo(world, payment, buyerId), cents: cents[index] ?? 0 }
    const same = found.find(({ to, name }) => to === share.to && name === share.name)
    if (same) same.cents += share.cents
    else if (share.cents > 0) found.push(share)
  })
  return found
}

function goesTo(world: World, payment: Payment, buyerId: string): Omit<RefundShare, 'cents'> {
  const { by, payerId, companyId, ofTeam } = payment
  if (companyId) return { to: 'company', name: world.companies.get(companyId)?.name }
  if (payerId === null) return { to: 'mpesa' }
  if (payerId === buyerId) return { to: 'wallet' }
  const name = world.people.get(payerId)?.record.full_name ?? undefined
  return by === 'family' ? { to: 'family', name } : { to: 'teammates', name: ofTeam ?? undefined }
}

/**
 * Gives money back to one payer. That is their wallet, but for a family’s, which goes back the way it
 * came: to the M-Pesa or the card of whoever pays.
 */
export function giveBack(
  sandbox: Sandbox,
  { by, payerId, phone }: Pick<Payment, 'by' | 'payerId' | 'phone'>,
  { type = 'renter_credit', ...back }: Back & Partial<Pick<WalletMove, 'type'>>,
) {
  const { world } = sandbox
  const payer = world.people.get(payerId ?? '')
  if (payer && by !== 'family') {
    moveMoney(sandbox, payer.id, { type, amountCents: back.cents, notes: back.notes })
  } else if (phone) {
    sendToPhone(world, phone, back)
  } else if (payer) {
    sendToCard(world, payer.phone, back)
  }
}
