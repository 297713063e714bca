import type { Inbox } from '@/core/api/records/notice'
import type {
  AttendantGate,
  GateArrival,
  GateAttendant,
  ListingManager,
  ManagerInvite,
  PlaceIManage,
} from '@/core/api/records/staff'
import { HOUR_MS } from '@/rules'

import { PASSWORD, type Role } from '../people/seed'
import { openSandbox, PITCH, time } from '../testClient'

test('whoever is invited by an address runs the place once they accept, until they are removed', async () => {
  const { appOf, personOf } = openSandbox()
  const [owner, manager] = [appOf('owner'), appOf('manager')]
  const { email } = personOf('manager')
  const open = () => manager('GET', `/listings/${PITCH}/manage`)
  await owner('POST', '/owner/team', { contact: ` ${email} `, listing_ids: [PITCH] })
  await expect(open()).rejects.toThrow('OWNER_ONLY')

  const [invite] = await manager<ManagerInvite[]>('GET', '/team/mine')
  expect(invite).toMatchObject({ status: 'invited', owner: 'Brian Otieno', listings: 1 })
  await expect(appOf('renter')('POST', `/team/${invite?.id}/accept`)).rejects.toThrow(
    'INVITE_NOT_FOUND',
  )
  await manager('POST', `/team/${invite?.id}/accept`)
  await open()
  expect(await manager<PlaceIManage[]>('GET', '/team/listings')).toEqual([
    expect.objectContaining({ id: PITCH, owner: 'Brian Otieno' }),
  ])
  await expect(manager('GET', `/listings/${PITCH}/attendants`)).rejects.toThrow('OWNER_ONLY')

  expect(await owner('GET', '/notifications')).toMatchObject({
    items: [{ title: 'Joseph Maina runs listings for you now', data: { route: '/owner/team' } }],
  })
  const [row] = await owner<ListingManager[]>('GET', '/owner/team')
  expect(row).toMatchObject({ name: 'Joseph Maina', listingIds: [PITCH] })
  const remove = (app: typeof owner) => app('PATCH', `/owner/team/${row?.id}`, { remove: true })
  await expect(remove(manager)).rejects.toThrow('STAFF_NOT_FOUND')
  expect(await remove(owner)).toEqual([])
  await expect(open()).rejects.toThrow('OWNER_ONLY')
})

test('an address that its account has never confirmed opens no invitation', async () => {
  const { appOf, personOf } = openSandbox()
  const { email, record } = personOf('manager')
  record.email_verified = false
  await appOf('owner')('POST', '/owner/team', { contact: email, listing_ids: [] })
  expect(await appOf('manager')('GET', '/team/mine')).toEqual([])
})

test('nobody is invited twice, or to somebody else’s place', async () => {
  const { appOf, personOf } = openSandbox()
  const owner = appOf('owner')
  const { email, phone } = personOf('manager')
  const invite = (contact: string | null, listing_ids: string[] = []) =>
    owner('POST', '/owner/team', { contact, listing_ids })
  await expect(invite(personOf('owner').phone)).rejects.toThrow('CANNOT_ADD_YOURSELF')
  const foreign = { contact: phone, listing_ids: [PITCH] }
  await expect(appOf('renter')('POST', '/owner/team', foreign)).rejects.toThrow('OWNER_ONLY')

  await invite(email)
  const [open] = await appOf('manager')<ManagerInvite[]>('GET', '/team/mine')
  await appOf('manager')('POST', `/team/${open?.id}/accept`)
  await expect(invite(email)).rejects.toThrow('ALREADY_ON_TEAM')
  await expect(invite(phone)).rejects.toThrow('ALREADY_ON_TEAM')
})

test('an attendant sees who is booked today at their gate, and nothing else', async () => {
  const sandbox = openSandbox()
  const { appOf, personOf } = sandbox
  const [owner, attendant] = [appOf('owner'), appOf('attendant')]
  const path = `/listings/${PITCH}/attendants`
  const { phone } = personOf('attendant')
  await owner('POST', path, { phone: phone.replace('+254', '0') })
  await expect(owner('POST', path, { phone })).rejects.toThrow('ALREADY_ATTENDANT')

  const arrivals = async () =>
    (
      await attendant<{ bookings: GateArrival[] }>('GET', `/attendant/listings/${PITCH}/today`)
    ).bookings.filter(({ renter }) => renter === 'Asha Wanjiru')
  const before = (await attendant<AttendantGate[]>('GET', '/attendant/listings'))[0]?.today ?? 0
  await sandbox.book('renter', time('14:00', '15:00'))
  await sandbox.book('renter', time('14:00', '15:00', { daysLater: 3 }))
  expect(await attendant<AttendantGate[]>('GET', '/attendant/listings')).toEqual([
    expect.objectContaining({ id: PITCH, today: before + 1 }),
  ])
  expect(await arrivals()).toMatchObject([{ checkedInAt: null, noShow: false, spots: 1 }])
  await expect(attendant('GET', `/listings/${PITCH}/manage`)).rejects.toThrow('OWNER_ONLY')

  sandbox.pass(5 * HOUR_MS)
  expect(await arrivals()).toMatchObject([{ checkedInAt: null, noShow: true }])

  const [row] = await owner<GateAttendant[]>('GET', path)
  expect(row).toMatchObject({ phone, joined: true, account: 'Ruth Akinyi' })
  await owner('DELETE', `${path}/${row?.id}`)
  await expect(arrivals()).rejects.toThrow('NOT_YOUR_LISTING')
})

test('whoever leaves ZUVO has no part in anybody’s places, also as somebody new', async () => {
  const { appOf, personOf } = openSandbox()
  const owner = appOf('owner')
  const gates = `/listings/${PITCH}/attendants`
  const leave = (role: Role) =>
    appOf(role)('POST', '/users/me/delete', { confirm: 'DELETE', password: PASSWORD })
  const told = async () =>
    (await owner<Inbox>('GET', '/notifications')).items.map(({ title }) => title)

  await owner('POST', '/owner/team', { contact: personOf('striker').phone, listing_ids: [] })
  await owner('POST', gates, { phone: personOf('striker').phone })
  await leave('striker')
  expect(await owner('GET', '/owner/team')).toEqual([])
  const phones = (await owner<GateAttendant[]>('GET', gates)).map(({ phone }) => phone)
  expect(phones).not.toContain(personOf('striker').phone)
  expect((await told()).slice(0, 2).sort()).toEqual([
    'A gate attendant has left ZUVO',
    'Somebody you asked to be a manager has left ZUVO',
  ])

  // Meera's places go with her, and so does what her manager did there.
  const manager = appOf('venueManager')
  expect(await manager('GET', '/team/listings')).not.toEqual([])
  await leave('venueHost')
  expect(await manager('GET', '/team/listings')).toEqual([])
  expect(await manager('GET', '/team/mine')).toEqual([])
})
