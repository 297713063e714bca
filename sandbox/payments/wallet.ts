import { newId } from '../ids'
import type { Sandbox } from '../sandbox'
import type { Person, World } from '../world'
import type { WalletMove } from './records'
import { sendToPhone } from './sentBack'

export const balanceOf = ({ record }: Person) => record.wallet_balance_cents ?? 0

/**
 * Puts money into somebody's wallet, or takes it out when the amount is below 0. Nobody opens the
 * wallet of a closed account any more: what still comes for it goes on to its M-Pesa.
 */
export function moveMoney(
  { world, hub }: Sandbox,
  personId: string,
  move: Pick<WalletMove, 'type' | 'amountCents' | 'notes'>,
) {
  const person = world.people.get(personId)
  if (!person || move.amountCents === 0) return
  const { amountCents: cents, notes } = move
  if (person.closedAt && cents > 0) return sendToPhone(world, person.phone, { cents, notes })
  person.record.wallet_balance_cents = balanceOf(person) + move.amountCents
  world.walletMoves.push({ ...move, id: newId(), personId, at: world.now() })
  hub.tell(personId, 'live', 'live:wallet')
}

/** Newest first. */
export const movesOf = (world: World, { id }: Person) =>
  world.walletMoves.filter(({ personId }) => personId === id).reverse()
