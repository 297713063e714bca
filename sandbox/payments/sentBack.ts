import { formatKes } from '@/rules'

import { newId } from '../ids'
import { kept } from '../kept'
import type { World } from '../world'

export type Back = { cents: number; notes: string }

/** What ZUVO has sent back to phones and cards, and to whom. */
export const sentBack = kept(() => new Array<{ to: string; cents: number }>())

/** Whoever has no wallet has the money on their M-Pesa. */
export const sendToPhone = (world: World, phone: string, back: Back) =>
  send(world, phone, back, 'from ZUVO')

export const sendToCard = (world: World, phone: string, back: Back) =>
  send(world, phone, back, 'on your card')

function send(world: World, phone: string, { cents, notes }: Back, where: string) {
  sentBack(world).push({ to: phone, cents })
  const text = `You have received ${formatKes(cents)} ${where}: ${notes}.`
  world.sent.push({ id: newId(), at: world.now(), kind: 'sms', to: phone, text })
}
