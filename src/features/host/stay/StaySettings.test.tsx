import type { StaySettings } from '@/core/api/records/staySettings'
import { kes } from '@/rules'
import { listingId } from '@sandbox/listings/place'
import {
  createSandbox,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { stayBody, stayFormOf } from './stayForm'
import { StaySettingsScreen } from './StaySettingsScreen'

const FLAT = listingId('riverside-flat')
const routes = {
  'owner/stay/[id]': StaySettingsScreen,
  'owner/photos/[id]': standIn('Photos of it'),
}

const fill = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

/** Lilian's flat, as she left it or never set up. */
function withFlat({ isNew = false } = {}) {
  const sandbox = createSandbox()
  const flat = sandbox.world.listings.get(FLAT)!
  if (isNew) Object.assign(flat, { stay: null, status: 'draft' })
  return { sandbox, flat }
}

test('settings that can’t be loaded are never taken for none, and can’t be saved over', async () => {
  const { sandbox, flat } = withFlat()
  let isBroken = true
  const fetch = async (request: Request) =>
    isBroken && request.url.endsWith('/stay')
      ? new Response('', { status: 500 })
      : sandbox.fetch(request)
  await openApp(`/owner/stay/${FLAT}`, {
    routes,
    as: 'stayHost',
    sandbox: { ...sandbox, fetch },
  })
  const again = await button('Try again')
  expect(screen.queryByRole('button', { name: /^Save/ })).toBeNull()
  isBroken = false
  fireEvent.press(again)
  expect(await screen.findByLabelText('How to get in')).toHaveDisplayValue(
    flat.inside.stay!.access!,
  )
})

test('owner and manager keep each other’s changes, and a refusal keeps what was typed', async () => {
  const { sandbox, flat } = withFlat()
  await openApp(`/owner/stay/${FLAT}`, { routes, sandbox, as: 'stayHost' })
  await fill('Cleaning fee (KES)', '9,000')
  await press('Save changes')
  await see(/the cleaning fee can be at most one night’s price/)
  expect(screen.getByLabelText('Cleaning fee (KES)')).toHaveDisplayValue('9,000')

  await fill('Cleaning fee (KES)', '2,500')
  await fill('How to get in', 'Ask Mercy at the kiosk.')
  loseConnection()
  await press('Save changes')
  await see(/No connection/)
  useSandbox(sandbox)
  flat.stay!.minNights = 3
  await press('Save changes')
  await button('Saved ✓')
  expect(flat).toMatchObject({
    stay: { cleaningFeeCents: kes(2500), minNights: 3 },
    inside: { stay: { access: 'Ask Mercy at the kiosk.' } },
  })
  // What isn't saved yet isn't called so.
  await press('Same day, until 18:00')
  await press('No pets')
  await button('Save changes')
})

test('a new stay is set up with what is usual, then goes on to its photos', async () => {
  const { sandbox, flat } = withFlat({ isNew: true })
  await openApp(`/owner/stay/${FLAT}?fresh=1`, { routes, sandbox, as: 'stayHost' })
  await button('Save')
  expect(screen.queryByText('Proof you can let this place')).toBeNull()
  await press('Sleeps up to: one more')
  await press('Save')
  await see('Proof you can let this place')
  await press('Add a photo of it')
  await see('Being checked')
  expect(flat.stay).toMatchObject({ maxGuests: 3, baseGuests: 2, checkInMin: 14 * 60 })
  await press('Next: add photos →')
  await see('Photos of it')
})

const SAVED = {
  beds: 2,
  bathrooms: 2,
  maxGuests: 4,
  baseGuests: 4,
  minNights: 10,
  maxNights: 7,
  checkInMin: 850,
} as StaySettings & { ical: object }

test('what is sent of a room, of long stays and of empty fields', () => {
  const saved = { ...SAVED, monthlyDiscountBps: 750, ical: { exportPath: '/' } }
  const form = stayFormOf(saved, 'stays_room')
  const typed = {
    ...form,
    cleaningFee: '',
    weeklyDiscount: '15',
    notes: '  ',
    access: ' Ring the bell. ',
  }
  expect(stayBody(typed, 'stays_room')).toMatchObject({
    bedrooms: 1,
    private_bathroom: null,
    bathrooms: 2,
    max_guests: 2,
    base_guests: 2,
    min_nights: 10,
    max_nights: 10,
    check_in_min: 850,
    cleaning_fee_cents: 0,
    weekly_discount_bps: 1500,
    monthly_discount_bps: 750,
    house_rules: { notes: null },
    access: 'Ring the bell.',
    contact_phone: null,
  })
  expect(stayBody(form, 'stays_house')).not.toHaveProperty('private_bathroom')
  expect(stayBody({ ...form, cleaningFee: '12,50' }, 'stays_room')).toBeNull()
})
