import { router } from 'expo-router'

import { forgetForm } from '@/core/forms/keptForms'
import type { ListingCategory } from '@/rules'
import { listingId } from '@sandbox/listings/place'
import { act, createSandbox, fireEvent, openApp, screen } from '@test/openApp'
import { button, press, see, standIn } from '@test/person'

import { asksFor } from '../../detailsForm'
import { ManageListing } from '../ManageListing'

const PITCH = listingId('mpaka-five')

beforeEach(() => forgetForm(`details ${PITCH}`))

const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

async function openDetails(sandbox = createSandbox()) {
  const pitch = sandbox.world.listings.get(PITCH)!
  const routes = { 'owner/manage/[id]': ManageListing }
  await openApp(`/owner/manage/${PITCH}`, { routes, sandbox, as: 'owner' })
  fireEvent.press(await screen.findByRole('tab', { name: 'Details' }))
  await screen.findByLabelText('Title')
  return { sandbox, pitch }
}

test('owner and manager, at work on the same place, keep each other’s changes', async () => {
  const { pitch } = await openDetails()
  await type('Price per hour (KES)', '3,100')
  await see(/New prices apply to new bookings only/)
  await see(/^Raising a price ends your offers/)
  pitch.title = 'Renamed by the manager'
  await press('Save changes')
  await see('✓ Saved')
  expect(pitch).toMatchObject({ pricePerHour: 310_000, title: 'Renamed by the manager' })
  expect(screen.queryByText(/^Raising a price/)).toBeNull()

  // What is saved is no longer this person's to send again.
  pitch.pricePerHour = 290_000
  await press('4 hrs')
  await press('Save changes')
  await see('✓ Saved')
  expect(pitch.pricePerHour).toBe(290_000)
  expect(pitch.minimumHours).toBe(4)
})

test('what was changed is there again after a look at another tab or a restart, and given up with the place', async () => {
  const { sandbox } = await openDetails()
  await type('Title', 'Mpaka Road Five')
  fireEvent.press(await screen.findByRole('tab', { name: 'Schedule' }))
  fireEvent.press(await screen.findByRole('tab', { name: 'Details' }))
  expect(await screen.findByDisplayValue('Mpaka Road Five')).toBeOnTheScreen()
  screen.unmount()

  const routes = { index: standIn('Home'), 'owner/manage/[id]': ManageListing }
  await openApp('/', { routes, sandbox, as: 'owner' })
  const openPlace = async () => {
    act(() => router.push(`/owner/manage/${PITCH}`))
    fireEvent.press(await screen.findByRole('tab', { name: 'Details' }))
  }
  await openPlace()
  expect(await screen.findByDisplayValue('Mpaka Road Five')).toBeOnTheScreen()
  fireEvent.press(await screen.findByRole('tab', { name: 'Schedule' }))
  act(() => router.back())
  await openPlace()
  await act(async () => {})
  expect(await screen.findByLabelText('Title')).not.toHaveDisplayValue('Mpaka Road Five')
})

test('nothing can be saved that nobody could book, and a refusal keeps what was typed', async () => {
  const { pitch } = await openDetails()
  const before = pitch.pricePerHour
  await type('Price per hour (KES)', '')
  await type('Price per day (KES)', '')
  expect(await button('Save changes')).toBeDisabled()

  await type('Price per hour (KES)', '50')
  await press('Save changes')
  await see(/Prices are whole shillings, at least KES 100/)
  expect(screen.getByLabelText('Price per hour (KES)')).toHaveDisplayValue('50')
  expect(pitch.pricePerHour).toBe(before)
})

test('a place that was sent back is only said to be in review again once it is', async () => {
  const sandbox = createSandbox()
  const pitch = sandbox.world.listings.get(PITCH)!
  const { images } = pitch
  Object.assign(pitch, { status: 'rejected', images: images.slice(0, 1) })
  await openDetails(sandbox)
  await type('Title', 'Mpaka Road Five')
  await press('Save & resubmit for review')
  await see(/^Saved, but not sent for review yet/)
  expect(pitch).toMatchObject({ status: 'rejected', title: 'Mpaka Road Five' })

  pitch.images = images
  await press('Save & resubmit for review')
  await see('✓ Saved and sent for review')
  expect(pitch.status).toBe('pending_review')
})

test.each<[ListingCategory, string[]]>([
  ['sports_gym', ['hours', 'capacity', 'passes', 'minors', 'notice']],
  ['workspace_hot_desk', ['hours', 'day', 'capacity', 'membership', 'notice']],
  ['stays_room', ['day', 'deposit']],
  ['services_spa', ['capacity', 'notice']],
  ['truck', ['hours', 'day', 'deposit', 'notice']],
])('what is asked about %s', (category, asked) => {
  const asks = Object.entries(asksFor(category))
  expect(asks.flatMap(([name, isAsked]) => (isAsked ? name : []))).toEqual(asked)
})
