import type { Booking } from '@/core/api/records/booking'
import type { ListingSummary, ManagedListing, ReviewChecks } from '@/core/api/records/listing'
import { kes } from '@/rules'

import { listingId } from '../listings/place'
import { dayAfter, openSandbox, PITCH, time } from '../testClient'
import { uploadTarget, storeUpload } from '../uploads/uploads'
import { approve, sendBack } from './review'

const TYPED = {
  category: 'sports_pitch',
  title: 'Acacia Yard Five',
  description: 'Short turf with lights, behind the mill.',
  latitude: -1.2676,
  longitude: 36.8108,
  cancellation_policy: 'standard',
  price_per_hour: 240_000,
}

/** Somebody's new place, and a way to give it photos. */
async function listPlace(more: object = {}) {
  const sandbox = openSandbox()
  const app = sandbox.appOf('captain')
  const { id } = await app<ManagedListing>('POST', '/listings', { ...TYPED, ...more })
  const listing = sandbox.world.listings.get(id)!
  const addPhoto = async () => {
    const store = `listings/${id}/images/${sandbox.personOf('captain').id}`
    const { fields, public_id } = uploadTarget(store)
    await storeUpload(sandbox.world, { ...fields, file: new Blob(['photo']) })
    const register = () => app('POST', `/listings/${id}/images`, { public_id })
    await register()
    return register
  }
  return { ...sandbox, app, id, listing, addPhoto }
}

test('a new place is found by renters once it has its photos and a yes', async () => {
  const sandbox = await listPlace()
  const { app, id, listing, addPhoto } = sandbox
  const near = '/listings/nearby?category=sports&lat=-1.2676&lng=36.8108&radius_km=1'
  const isFound = async () =>
    (await app<ListingSummary[]>('GET', near)).some((place) => place.id === id)

  const registerAgain = await addPhoto()
  await registerAgain()
  await addPhoto()
  await addPhoto()
  expect(listing).toMatchObject({ status: 'draft', images: { length: 3 } })
  await addPhoto()
  expect(listing.status).toBe('pending_review')
  expect(await isFound()).toBe(false)
  const asRenter = sandbox.appOf('renter')
  await expect(asRenter('GET', `/listings/${id}`)).rejects.toThrow('LISTING_NOT_FOUND')

  const { record } = sandbox.personOf('captain')
  record.kyc_status = 'none'
  expect(() => approve(sandbox, listing)).toThrow('KYC_REQUIRED')
  record.kyc_status = 'verified'
  approve(sandbox, listing)
  expect(await isFound()).toBe(true)
})

test('what was sent back goes in again when nothing is missing', async () => {
  const sandbox = await listPlace()
  const { app, id, listing, addPhoto } = sandbox
  for (let photo = 0; photo < 4; photo++) await addPhoto()
  sendBack(sandbox, listing, { reasons: ['price'], note: null })
  const [first] = listing.images
  await app('DELETE', `/listings/${id}/images/${first?.id}`)
  expect(listing.images[0]?.isPrimary).toBe(true)
  await expect(app('POST', `/listings/${id}/resubmit`)).rejects.toThrow('REVIEW_CHECKS_FAILED')
  await addPhoto()
  await app('POST', `/listings/${id}/resubmit`)
  expect(await app<ReviewChecks>('GET', `/listings/${id}/review-checks`)).toMatchObject({
    status: 'pending_review',
    ready: true,
    sentBack: null,
  })
})

const MENU = { name: 'Passport photos', duration_min: 15, price_cents: kes(700), where: 'shop' }
const NIGHTS = {
  min_nights: 1,
  max_nights: 28,
  max_guests: 2,
  base_guests: 2,
  check_in_min: 840,
  check_out_min: 600,
  cleaning_fee_cents: 0,
  extra_guest_fee_cents: 0,
  weekly_discount_bps: 0,
  monthly_discount_bps: 0,
  bedrooms: 1,
  beds: 1,
  bathrooms: 1,
}

test.each([
  ['menu', 'photographer', 'musyoka-photos', 'services/items', { items: [MENU] }],
  ['nights', 'stayHost', 'riverside-flat', 'stay', NIGHTS],
] as const)('saving its %s leaves a place sent back', async (_, role, key, path, body) => {
  const sandbox = openSandbox()
  const app = sandbox.appOf(role)
  const listing = sandbox.world.listings.get(listingId(key))!
  listing.status = 'pending_review'
  sendBack(sandbox, listing, { reasons: ['photos_quality'], note: null })
  await app('PUT', `/listings/${listing.id}/${path}`, body)
  expect(await app('GET', `/listings/${listing.id}/review-checks`)).toMatchObject({
    status: 'rejected',
    ready: true,
    sentBack: { reasons: [{ code: 'photos_quality' }] },
  })
  await app('POST', `/listings/${listing.id}/resubmit`)
  expect(listing.status).toBe('pending_review')
})

test.each([
  ['a pitch without a price', { price_per_hour: undefined }, 'PRICE_REQUIRED'],
  [
    'a stay by the hour',
    { category: 'stays_room', cancellation_policy: 'stay_strict' },
    'NIGHTLY_PRICE_REQUIRED',
  ],
  [
    'a salon with a price',
    { category: 'services_hair', cancellation_policy: 'service_strict' },
    'SERVICES_PRICED_BY_MENU',
  ],
  ['a price of cents', { price_per_hour: 24_050 }, 'INVALID_PRICE'],
  ['a policy for homes', { cancellation_policy: 'stay_strict' }, 'INVALID_POLICY'],
  ['no places at all', { capacity: 0 }, 'INVALID_CAPACITY'],
])('%s is refused', async (_, typed, code) => {
  await expect(listPlace(typed)).rejects.toThrow(code)
})

test('the day pass of a gym is its price for a day, whichever form it came from', async () => {
  const gym = { category: 'sports_gym', price_per_hour: undefined, capacity: 20 }
  const { app, id, listing } = await listPlace({ ...gym, price_per_day: 60_000 })
  expect(listing).toMatchObject({ dayPassPrice: 60_000, pricePerDay: 60_000 })
  await app('PATCH', `/listings/${id}`, { ...TYPED, price_per_hour: null, day_pass_price: 70_000 })
  expect(listing).toMatchObject({ dayPassPrice: 70_000, pricePerDay: 70_000 })
})

test('nobody books for less than the host wants', async () => {
  const { appOf, book } = openSandbox()
  await appOf('owner')('PATCH', `/listings/${PITCH}`, { ...TYPED, minimum_hours: 2 })
  await expect(book('renter', time('14:00', '15:00'))).rejects.toThrow('INVALID_TIME_RANGE')
  await book('renter', time('14:00', '16:00'))
})

test('a host can’t have fewer places than are booked', async () => {
  const sandbox = openSandbox()
  const { world, appOf, book } = sandbox
  const pitch = world.listings.get(PITCH)!
  pitch.capacity = 3
  const booking: Booking = await book('renter', { ...time('18:00', '19:00'), spots: 2 })
  expect(booking.spots).toBe(2)
  const edit = (capacity: number) =>
    appOf('owner')('PATCH', `/listings/${PITCH}`, { ...TYPED, capacity })
  await expect(edit(1)).rejects.toThrow('CAPACITY_BELOW_BOOKED')
  await edit(2)
  expect(pitch.capacity).toBe(2)
})

test.each([{ capacity: 3 }, { day_pass_limit: 3 }])(
  'nor admit fewer than have bought a pass: %j',
  async (change) => {
    const { appOf, addPlace, book } = openSandbox()
    const place = addPlace('gym', { category: 'sports_gym', capacity: 20, dayPassPrice: kes(500) })
    await book('renter', { listing_id: place, date: dayAfter(1), people: 4 }, '/bookings/day-pass')
    const edit = appOf('owner')('PATCH', `/listings/${place}`, { ...TYPED, ...change })
    await expect(edit).rejects.toThrow('DAY_PASSES_BELOW_SOLD')
  },
)
