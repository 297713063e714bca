import { listingId } from '@sandbox/listings/place'
import {
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { button, press, see } from '@test/person'

import { ServiceSettings } from './ServiceSettings'

const STUDIO = listingId('musyoka-photos')

/** Musyoka opens what he offers. */
async function openMenu(sandbox = createSandbox()) {
  const routes = { 'owner/services/[id]': ServiceSettings }
  await openApp(`/owner/services/${STUDIO}`, { routes, sandbox, as: 'photographer' })
  await button('+ Add a service')
  return { sandbox, studio: sandbox.world.listings.get(STUDIO)! }
}

const fillLast = (label: string, text: string) =>
  fireEvent.changeText(screen.getAllByLabelText(label).at(-1)!, text)

test('a service whose answer got lost isn’t on the menu twice', async () => {
  const { sandbox, studio } = await openMenu()
  await press('+ Add a service')
  fillLast('Service', 'School photos')
  fillLast('Price (KES)', '1,200')
  loseAnswers(/items$/)
  await press('Save')
  await see(/No connection/)

  useSandbox(sandbox)
  fillLast('Price (KES)', '1,300')
  await press('Save')
  await button('Saved ✓')
  expect(studio.service?.items.map(({ name, priceCents }) => [name, priceCents])).toEqual([
    ['Passport photos', 60_000],
    ['Family portrait', 800_000],
    ['School photos', 130_000],
  ])
})

test('a provider who may no longer visit customers can still save', async () => {
  const sandbox = createSandbox()
  Object.assign(sandbox.world.listings.get(STUDIO)!, { category: 'services_spa' })
  const { studio } = await openMenu(sandbox)
  expect(screen.queryByLabelText('Travel fee (KES)')).toBeNull()
  await press('Save')
  await button('Saved ✓')
  expect(studio.service).toMatchObject({ atShop: true, atHome: false })
})

test('what was typed for home visits counts only while there are any', async () => {
  const { studio } = await openMenu()
  fillLast('Travel fee (KES)', '12,50')
  fillLast('Price (KES)', '505')
  await see('You get KES 454 after ZUVO’s 10%')
  await see('Check how far you travel, and for how much.')
  await press('🚗 At the customer’s')
  await press('Save')
  await button('Saved ✓')
  expect(studio.service).toMatchObject({
    atHome: false,
    travelFeeCents: 50_000,
    travelRadiusKm: 15,
  })
  await waitFor(() => expect(screen.queryByLabelText('Travel fee (KES)')).toBeNull())

  await press('🚗 At the customer’s')
  fillLast('Travel fee (KES)', '800')
  await press('Save')
  await button('Saved ✓')
  expect(studio.service).toMatchObject({ atHome: true, travelFeeCents: 80_000 })
})

test('a provider reads what a dearer service costs them, unless nobody could book it yet', async () => {
  const { studio } = await openMenu()
  const dearer = /^Raising a price ends your offers/
  fillLast('Price (KES)', '9,000')
  await see(dearer)
  fillLast('Price (KES)', '7,000')
  expect(screen.queryByText(dearer)).toBeNull()

  fillLast('Price (KES)', '9,000')
  studio.status = 'rejected'
  await press('Save')
  await button('Saved ✓')
  fillLast('Price (KES)', '9,500')
  expect(screen.queryByText(dearer)).toBeNull()
  expect(studio.inside.priceRaisedAt).toBeNull()
})
