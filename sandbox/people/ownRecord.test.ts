import type { PublicProfile } from '@/core/api/records/people'
import type { Suggestions } from '@/core/api/records/suggestion'
import type { CurrentUser } from '@/core/api/records/user'
import { DAY_MS, HOUR_MS } from '@/rules'

import { openSandbox } from '../testClient'
import { PASSWORD, type Role } from './seed'

function openPeople() {
  const sandbox = openSandbox()
  const change = (role: Role, body: object) =>
    sandbox.appOf(role)<CurrentUser>('PATCH', '/users/me', body)
  /** Opens the link of a mail, the last one if not told otherwise. */
  const openMail = (to: string, nth = -1) => {
    const link = sandbox.world.sent.filter((one) => one.to === to && one.link).at(nth)?.link
    return sandbox.fetch(new Request(`http://sandbox${link}`))
  }
  return { ...sandbox, change, openMail }
}

test('an earlier handle leads to its owner, and nobody else gets it', async () => {
  const { appOf, change, pass } = openPeople()
  await change('renter', { handle: '@Asha_Plays' })
  const brian = appOf('owner')

  const found = await brian<Suggestions>('GET', '/wall/suggest?q=@asha_w&kind=user')
  expect(found.users).toMatchObject([{ handle: 'asha_plays' }])
  const profile = await brian<PublicProfile>('GET', '/wall/users/asha_w')
  expect(profile).toMatchObject({ handle: 'asha_plays', name: 'Asha Wanjiru' })
  // What was said and who follows whom before the start is looked up by handles.
  expect(profile.posts.items.length + profile.followers).toBeGreaterThan(0)
  expect(await brian('GET', '/chat/threads')).toBeTruthy()

  const isFree = (role: Role, handle: string) =>
    appOf(role)('GET', `/users/handle-available?handle=${encodeURIComponent(handle)}`)
  expect(await isFree('owner', '@asha_w')).toEqual({ available: false, handle: 'asha_w' })
  expect(await isFree('renter', 'asha_w')).toEqual({ available: true, handle: 'asha_w' })
  expect(await isFree('owner', 'zuvo')).toEqual({ available: false })
  await expect(change('owner', { handle: 'asha_w' })).rejects.toThrow('HANDLE_TAKEN')

  await expect(change('renter', { handle: 'asha_w' })).rejects.toThrow('HANDLE_CHANGED_RECENTLY')
  pass(14 * DAY_MS)
  expect(await change('renter', { handle: 'asha_w' })).toMatchObject({ handle: 'asha_w' })
})

test.each<[body: object, code: string]>([
  [{ full_name: 'A' }, 'VALIDATION_FAILED'],
  [{ handle: '9 lives' }, 'INVALID_HANDLE'],
  [{ bio: 'Call 0712 345 678' }, 'BIO_CONTACT_DETAILS'],
  [{ work_company_id: 'nowhere' }, 'VALIDATION_FAILED'],
  [{ email: 'new@example.com' }, 'PASSWORD_REQUIRED'],
  [{ email: 'new@example.com', current_password: 'no' }, 'PASSWORD_INCORRECT'],
  [{ email: 'kevin@example.com', current_password: PASSWORD }, 'EMAIL_TAKEN'],
])('%p is refused, and nothing beside it changes', async (body, code) => {
  const { change, personOf } = openPeople()
  const before = structuredClone(personOf('renter').record)
  const wanted = { full_name: 'Somebody Else', area: 'Karen', ...body }
  await expect(change('renter', wanted)).rejects.toThrow(code)
  expect(personOf('renter').record).toEqual(before)
})

test('an address belongs to whoever opens the link that was sent to it', async () => {
  const { appOf, change, openMail, personOf, pass } = openPeople()
  const address = 'shared@example.com'
  for (const role of ['renter', 'latecomer'] as const) {
    await change(role, { email: address, current_password: PASSWORD })
  }
  // Typing it takes it from nobody.
  expect(personOf('renter').email).toBe(address)
  expect((await openMail(address, -1)).status).toBe(200)
  expect(personOf('latecomer').record.email_verified).toBe(true)
  expect(personOf('renter').email).toBeNull()
  expect((await openMail(address, 0)).status).toBe(410)

  const daniel = appOf('newcomer')
  const resend = () => daniel('POST', '/users/me/email/resend')
  for (let n = 0; n < 3; n++) {
    expect(await resend()).toEqual({ sent: true, sent_to: 'daniel@example.com' })
  }
  await expect(resend()).rejects.toThrow('EMAIL_RESEND_LIMIT')
  pass(HOUR_MS)
  await resend()
  await openMail('daniel@example.com')
  expect(await resend()).toMatchObject({ sent: false })
})

test('people show the company that has them, and no other', async () => {
  const { appOf, change } = openPeople()
  const [place] = await appOf('booker')<{ company: { id: string } }[]>('GET', '/companies/mine')
  const work = { work_company_id: place?.company.id, job_title: 'Analyst' }
  await expect(change('renter', work)).rejects.toThrow('VALIDATION_FAILED')
  expect(await change('booker', work)).toMatchObject({
    work: { company: { id: place?.company.id } },
  })
  expect(await change('booker', { work_company_id: null })).toMatchObject({ work: null })
})
