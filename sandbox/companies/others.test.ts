import type { CompanyAccount } from '@/core/api/records/company'

import { openSandbox } from '../testClient'
import { companyId } from './seed'

const FREIGHT = companyId('freight')
const path = `/companies/${FREIGHT}`

test('one person alone can have others join, book, ask, approve, and refuse a card', async () => {
  const { world, appOf, press, call } = openSandbox()
  const samuel = appOf('approver')
  const company = world.companies.get(FREIGHT)!
  const read = () => samuel<CompanyAccount>('GET', path)

  await samuel('POST', `${path}/members`, { email: 'amina@company.example', role: 'booker' })
  await press('companies', 'amina@company.example accepts')
  expect((await read()).members?.[0]).toMatchObject({ status: 'active', isMe: false })

  const before = company.walletCents
  await press('companies', 'Somebody books a meeting room')
  expect(company.walletCents).toBe(before)
  await press('companies', 'Steve Gitonga approves')
  expect(company.walletCents).toBeLessThan(before)

  await samuel('POST', `${path}/card`, {})
  for (const id of world.cardPages.keys()) await call(`/sandbox/card/${id}`, { answer: 'paid' })
  await samuel('PATCH', `${path}/card-settings`, { mode: 'per_booking' })
  await press('companies', 'The card is refused')
  company.walletCents = 0
  await expect(press('companies', 'Somebody books a desk')).rejects.toThrow('409')
  expect((await read()).savedCard?.lastFailedAt).toBeTruthy()
  await press('companies', 'The card works again')
  await press('companies', 'Somebody books a desk')
  expect(company.transactions.slice(0, 3)).toContainEqual(
    expect.objectContaining({ type: 'topup', channel: 'card' }),
  )
})
