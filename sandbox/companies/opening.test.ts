import type { CompanyAccount } from '@/core/api/records/company'
import { DAY_MS } from '@/rules'

import type { Role } from '../people/seed'
import { openSandbox } from '../testClient'
import { companyId } from './seed'

test.each<[string, Role, object]>([
  ['KYC_REQUIRED', 'newcomer', {}],
  ['TEEN_NOT_ALLOWED', 'teen', {}],
  ['COMPANY_NAME_INVALID', 'venueHost', { name: ' A ' }],
  ['KRA_PIN_INVALID', 'venueHost', { kra_pin: 'P05123' }],
  ['EMAIL_INVALID', 'venueHost', { billing_email: 'accounts' }],
  ['PARTNER_CODE_UNKNOWN', 'venueHost', { partner_code: 'NOBODY' }],
])('says why a company can’t be opened: %s', async (code, role, body) => {
  const company = { name: 'Patel Events', ...body }
  await expect(openSandbox().appOf(role)('POST', '/companies', company)).rejects.toThrow(code)
})

test('a new company can take money once ZUVO has checked it, and gets it back from there', async () => {
  const { appOf, press } = openSandbox()
  const meera = appOf('venueHost')
  const { id } = await meera<{ id: string }>('POST', '/companies', {
    name: 'Patel Events Ltd',
    kra_pin: 'P051234567X',
    partner_code: 'amani',
  })
  const topUp = () => meera('POST', `/companies/${id}/topup`, { amount_cents: 100_000 })
  const read = () => meera<CompanyAccount>('GET', `/companies/${id}`)
  expect(await read()).toMatchObject({
    status: 'pending',
    myRole: 'admin',
    members: [{ isMe: true }],
  })
  await expect(topUp()).rejects.toThrow('COMPANY_NOT_ACTIVE')

  await press('companies', 'Approve Patel Events Ltd')
  await topUp()
  await press('companies', 'Send KES 60,000 back')
  const path = `/companies/${companyId('freight')}`
  const { walletBalanceCents, transactions } = await appOf('approver')<CompanyAccount>('GET', path)
  expect(walletBalanceCents).toBe(0)
  expect(transactions?.[0]).toMatchObject({ type: 'withdrawal', amountCents: -6_000_000 })
})

test('a handle is the company’s own, and an earlier one still leads to it', async () => {
  const { appOf, pass } = openSandbox()
  const admin = appOf('approver')
  const freight = companyId('freight')
  const save = (body: object) =>
    admin('PATCH', `/companies/${freight}/profile`, { bio: null, website: null, ...body })
  const isFree = async (handle: string) =>
    (
      await admin<{ available: boolean }>(
        'GET',
        `/companies/${freight}/handle-available?handle=${handle}`,
      )
    ).available

  expect(await isFree('jacaranda_studio')).toBe(false)
  await expect(save({ handle: 'jacaranda_studio' })).rejects.toThrow('HANDLE_TAKEN')
  await expect(save({ handle: 'zuvo' })).rejects.toThrow('INVALID_HANDLE')
  await expect(save({ bio: 'Call 0712 345 678' })).rejects.toThrow('BIO_CONTACT_DETAILS')
  await expect(save({ website: 'no site' })).rejects.toThrow('WEBSITE_INVALID')
  await save({ handle: 'mwamba' })
  expect(await admin('GET', '/wall/handles/mwamba_freight')).toMatchObject({ kind: 'company' })
  expect(await isFree('mwamba_freight')).toBe(true)
  await expect(save({ handle: 'mwamba_freight' })).rejects.toThrow('HANDLE_CHANGED_RECENTLY')
  pass(14 * DAY_MS)
  await save({ handle: 'mwamba_freight' })
})
