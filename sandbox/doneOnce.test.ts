import { kes } from '@/rules'

import { payoutsOf } from './payments/payouts'
import type { Role } from './people/seed'
import { openSandbox } from './testClient'

function openBank() {
  const { fetch, tokenOf, personOf, world } = openSandbox()
  for (const role of ['renter', 'captain'] as const) {
    personOf(role).record.wallet_balance_cents = kes(5000)
  }
  const withdraw = async (key: string, { as = 'renter' as Role, shillings = 1000 } = {}) => {
    const reply = await fetch(
      new Request('http://sandbox/v1/wallet/withdraw', {
        method: 'POST',
        headers: { authorization: `Bearer ${tokenOf(personOf(as))}`, 'idempotency-key': key },
        body: JSON.stringify({ amount_cents: kes(shillings) }),
      }),
    )
    return ((await reply.json()) as { id?: string }).id
  }
  return { withdraw, personOf, paidOut: () => payoutsOf(world).length }
}

test('what is asked for again under the same key is done once, and answered as before', async () => {
  const { withdraw, paidOut } = openBank()
  const [first, second] = await Promise.all([withdraw('a'), withdraw('a')])
  expect(first).toBeDefined()
  expect([second, await withdraw('a')]).toEqual([first, first])
  expect(paidOut()).toBe(1)

  expect(await withdraw('b')).not.toBe(first)
  expect(await withdraw('a', { as: 'captain' })).not.toBe(first)
  expect(paidOut()).toBe(3)
})

test('a refusal isn’t repeated once nothing stands in the way any more', async () => {
  const { withdraw, personOf, paidOut } = openBank()
  expect(await withdraw('a', { shillings: 6000 })).toBeUndefined()
  personOf('renter').record.wallet_balance_cents = kes(6000)
  expect(await withdraw('a', { shillings: 6000 })).toBeDefined()
  expect(paidOut()).toBe(1)
})
