import type { Booking, BookingQrKey, ListingCheckIn, TeamBooking } from '@/core/api/records/booking'
import type { MyTeam } from '@/core/api/records/team'
import { encodeQr } from '@/rules'

import type { Role } from '../people/seed'
import { addManager, openSandbox, PITCH, time, tuesdayAt } from '../testClient'
import { doorCode } from './doorCode'
import { attendantsOf } from './staff'

/** Asha's booking at Brian's pitch, which Joseph manages, with Ruth at the gate. */
async function openWithHelpers() {
  const sandbox = openSandbox(tuesdayAt('13:55'))
  const { world, personOf } = sandbox
  addManager(world, [PITCH])
  attendantsOf(world).push({
    id: '1',
    listingId: PITCH,
    phone: personOf('attendant').phone,
    name: null,
  })
  const booking = await sandbox.book('renter', time('14:00', '15:00'))
  return { ...sandbox, booking }
}

test.each<[Role, { opens: boolean; scans: boolean; settles: string }]>([
  ['owner', { opens: true, scans: true, settles: 'NOTHING_OWED' }],
  ['manager', { opens: true, scans: true, settles: 'OWNER_ONLY' }],
  ['attendant', { opens: false, scans: true, settles: 'BOOKING_NOT_FOUND' }],
  ['renter', { opens: true, scans: false, settles: 'OWNER_ONLY' }],
  ['staff', { opens: false, scans: false, settles: 'BOOKING_NOT_FOUND' }],
  ['booker', { opens: false, scans: false, settles: 'BOOKING_NOT_FOUND' }],
])('what a booking lets the %s do: %j', async (role, { opens, scans, settles }) => {
  const { appOf, booking, world } = await openWithHelpers()
  const app = appOf(role)
  const path = `/bookings/${booking.id}`
  const key = await appOf('renter')<BookingQrKey>('GET', `/qr/booking/${booking.id}`)
  const qr_data = encodeQr(key.payload, key.secret_hex, world.now())
  const works = (call: Promise<unknown>) =>
    call.then(
      () => true,
      () => false,
    )

  expect(await works(app('GET', path))).toBe(opens)
  await expect(app('POST', `${path}/overtime/settle`, { how: 'waived' })).rejects.toThrow(settles)
  expect(await works(app('POST', '/qr/scan', { qr_data }))).toBe(scans)
})

/** What anybody may ask about any place. Whoever shares a booking's price is asked for in another way. */
const FOR_EVERYBODY = [
  'GET /listings/:id',
  'GET /listings/:id/booked',
  'POST /listings/:id/view',
  'GET /listings/:id/reviews',
  'GET /listings/:id/service-slots',
  'POST /listings/:id/enquiry',
  'POST /bookings/:id/split/pay',
]

test('every other address of a place or booking is closed to strangers', async () => {
  const { app, fetch, tokenOf, personOf, booking } = await openWithHelpers()
  const authorization = `Bearer ${tokenOf(personOf('booker'))}`
  const isClosed = async (method: string, path: string) => {
    const url = path
      .replace(/(listings?)\/:\w+/, `$1/${PITCH}`)
      .replace(/(bookings?|checkin)\/:\w+/, `$1/${booking.id}`)
    const reply = await fetch(
      new Request(`http://sandbox${url}`, { method, headers: { authorization } }),
    )
    const { error } = await reply.json().catch(() => ({}))
    return ['OWNER_ONLY', 'NOT_YOUR_LISTING', 'BOOKING_NOT_FOUND'].includes(error)
  }

  const routes = app.routes.filter(({ path }) =>
    /^\/v1(?!\/matches).*(listings?|bookings?|checkin)\/:/.test(path),
  )
  const open: string[] = []
  for (const { method, path } of routes) {
    if (!(await isClosed(method, path))) open.push(`${method} ${path.replace('/v1', '')}`)
  }
  expect(routes.length).toBeGreaterThan(80)
  expect(open.sort()).toEqual([...FOR_EVERYBODY].sort())
})

test('staff open a booking that they have to decide about, and change nothing in it', async () => {
  const { appOf, booking, world } = await openWithHelpers()
  world.bookings.get(booking.id)!.status = 'disputed'
  const staff = appOf('staff')
  await expect(staff('GET', `/bookings/${booking.id}`)).resolves.toBeDefined()
  await expect(staff('POST', `/bookings/${booking.id}/cancel`, {})).rejects.toThrow('FORBIDDEN')
})

test('a team’s players find its booking, and scan themselves in one by one', async () => {
  const sandbox = openSandbox(tuesdayAt('13:55'))
  const { appOf, world } = sandbox
  const { teams } = await appOf('captain')<{ teams: MyTeam[] }>('GET', '/teams')
  const wanted = { ...time('14:00', '15:00'), team_id: teams[0]?.id }
  await expect(appOf('booker')('POST', '/bookings', wanted)).rejects.toThrow('NOT_TEAM_MANAGER')
  const { id } = await sandbox.book('captain', wanted)

  const pitch = world.listings.get(PITCH)!
  const scan = (role: Role) =>
    appOf(role)<ListingCheckIn>('POST', '/checkin/listing-qr', {
      qr_data: doorCode(pitch),
      location: { lat: pitch.latitude, lng: pitch.longitude },
    })
  expect(await scan('keeper')).toMatchObject({
    access: 'team_member',
    team: 'Mpaka Rovers',
    booked_by: 'Victor Barasa',
    checked_in_count: 1,
  })
  await expect(scan('keeper')).rejects.toThrow('ALREADY_CHECKED_IN')
  expect(await scan('captain')).toMatchObject({ access: 'renter', checked_in_count: 2 })
  await expect(scan('booker')).rejects.toThrow('NO_BOOKING_NOW')

  const [theirs] = await appOf('keeper')<TeamBooking[]>('GET', '/bookings/team')
  expect(theirs).toMatchObject({
    id,
    team: { name: 'Mpaka Rovers' },
    myCheckedInAt: expect.any(String),
  })
  expect(await appOf('captain')('GET', '/bookings/team')).toEqual([])
  expect((await appOf('captain')<Booking>('GET', `/bookings/${id}`)).status).toBe('active')
})
