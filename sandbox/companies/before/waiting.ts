import { createHub } from '../../hub'
import type { Sandbox } from '../../sandbox'
import type { Person } from '../../world'
import { budgetOf } from '../budget'
import { colleagueId } from '../colleagues'
import { approversIn, membershipIn } from '../rights'
import { companyId } from '../seed'
import { askToPay, HABITS, holdSoon } from './habits'
import { isThere } from './isThere'

const WAIT = [
  { name: 'Dan Ouma', books: 'room' },
  { name: 'Fredrick Wekesa', books: 'lorry' },
] as const

/**
 * Two wait for approval from the start: made when somebody first looks who decides, since nobody has
 * more than two hours for that.
 */
export function askFirst(sandbox: Sandbox, viewer: Person) {
  const { world } = sandbox
  const company = world.companies.get(companyId('freight'))
  if (!company || isThere(world).requests) return
  if (!approversIn(world, company, '').includes(viewer)) return
  isThere(world).requests = true
  const messages = world.sent.length
  // Whoever was asked has long heard of it. Of what becomes of it, they all hear.
  const quiet = { ...sandbox, hub: createHub(() => undefined) }
  for (const { name, books } of WAIT) {
    const person = world.people.get(colleagueId(name))
    const bill = person && holdSoon(quiet, person, books)
    if (!bill) continue
    // Whoever has raised the limits since has nothing to approve.
    const { bookingLimitCents } = budgetOf(world, membershipIn(world, person, company.id))
    const isOver = bill.dueCents() > (bookingLimitCents ?? Infinity)
    if (isOver) askToPay(quiet, company, person, bill, HABITS[books].notes[0])
    else bill.forOthers?.wait(null)
  }
  quiet.hub = sandbox.hub
  world.sent.length = messages
}
