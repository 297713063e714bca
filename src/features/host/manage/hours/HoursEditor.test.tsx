import { kes } from '@/rules'
import { listingId } from '@sandbox/listings/place'
import type { StoredListing } from '@sandbox/listings/records'
import { createSandbox, fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { button, pass, press, see } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { ManageListing } from '../ManageListing'

const PITCH = listingId('mpaka-five')

async function openHours(differences: Partial<StoredListing> = {}) {
  const sandbox = createSandbox()
  const pitch = Object.assign(sandbox.world.listings.get(PITCH)!, differences)
  const routes = { 'owner/manage/[id]': ManageListing }
  await openApp(`/owner/manage/${PITCH}?tab=hours`, { routes, sandbox, as: 'owner' })
  await see('Opening hours')
  return { sandbox, pitch }
}

const save = async () => {
  await press('Save hours & prices')
  await see('Saved — applies to new bookings.')
}

test('owner and manager, at work on the same hours, keep each other’s changes', async () => {
  const { pitch } = await openHours()
  await press('Mon: Opens later')
  await press('+ Weekly price')
  await see('= KES 3,125/hr')
  await press('Add price')
  await see('Not saved yet.')

  // Meanwhile the manager closes earlier that day, stays shut on Sundays, and has a price for a date.
  const holiday = { kind: 'holiday', from: 0, to: 1440, adjustBps: 5000 } as const
  pitch.openingHours = { ...pitch.openingHours!, 0: [360, 1200], 6: null }
  pitch.priceRules = [holiday]
  await save()
  expect(pitch.openingHours).toMatchObject({ 0: [420, 1200], 1: [360, 1380], 6: null })
  const evenings = { kind: 'weekly', days: [0, 1, 2, 3, 4], from: 1080, to: 1320, adjustBps: 2500 }
  expect(pitch.priceRules).toEqual([holiday, evenings])

  // What is saved is no longer this person's to send again.
  pitch.priceRules = []
  await press('Copy Monday to Tue–Fri')
  await save()
  expect(pitch.priceRules).toEqual([])
  expect(pitch.openingHours).toMatchObject({ 4: [420, 1200], 5: [360, 1380] })
})

test('what is changed while hours are saved stays, and is saved next', async () => {
  const { pitch } = await openHours()
  await press('Mon: Opens later')
  slowDown(/hours$/, 1_000)
  await press('Save hours & prices')
  await press('Mon: Opens later')
  await pass(2_000)
  await see('Not saved yet.')
  await save()
  expect(pitch.openingHours).toMatchObject({ 0: [480, 1380] })
})

test('a price that is saved twice because the answer got lost stands once', async () => {
  const { pitch, sandbox } = await openHours()
  await press('+ Public holidays')
  await press('Add price')
  expect(screen.queryByText('+ Public holidays')).toBeNull()
  loseAnswers(/hours$/)
  await press('Save hours & prices')
  await see(/connection/)
  useSandbox(sandbox)
  await save()
  expect(pitch.priceRules).toHaveLength(1)
})

test('two prices for the same hour are refused, and can be put right', async () => {
  const { pitch } = await openHours()
  for (const title of ['Add price', 'Add price']) {
    await press('+ Weekly price')
    await press(title)
  }
  await see(/That overlaps another price on the same day/)
  await see('Mon, Tue, Wed, Thu, Fri · 6pm–10pm')
  for (const day of ['Mon', 'Tue', 'Wed', 'Thu', 'Fri']) await press(day)
  expect(await button('Add price')).toBeDisabled()
  await press('Sat')
  await press('−20%')
  fireEvent.changeText(screen.getByLabelText('Name (optional)'), ' Quiet Saturdays ')
  await press('Add price')
  await see('Quiet Saturdays · Sat · 6pm–10pm')
  await save()
  expect(pitch.priceRules?.map(({ adjustBps }) => adjustBps)).toEqual([2500, -2000])
})

test('a place that is always open keeps its hours for when it isn’t', async () => {
  const { pitch } = await openHours()
  await press('Mon: Closes earlier')
  await press('Open 24/7')
  await save()
  expect(pitch.openingHours).toBeNull()
  await press('Set hours')
  await save()
  expect(pitch.openingHours).toMatchObject({ 0: [360, 1320], 1: [360, 1380] })
})

test('nights of a home are cheaper as a whole, and hours that change none are told', async () => {
  const mornings = { kind: 'weekly', days: [0], from: 480, to: 720, adjustBps: -2000 } as const
  const home = { category: 'stays_house', pricePerHour: null, pricePerDay: kes(8000) } as const
  const { pitch } = await openHours({ ...home, priceRules: [mornings] })
  await see(/^Changes no price: a night costs what holds at 6pm/)
  await press('Remove price')
  await press('+ Weekly price')
  expect(screen.queryByText('Some hours')).toBeNull()
  await press('−20%')
  await see('= KES 6,400/night')
  await press('Add price')
  await save()
  expect(pitch.priceRules).toEqual([
    { kind: 'weekly', days: [0, 1, 2, 3, 4], from: 0, to: 1440, adjustBps: -2000 },
  ])
})

test('what is let by the day is dearer whenever it is fetched, unless its host names hours', async () => {
  const car = { category: 'car', pricePerHour: null, pricePerDay: kes(5000) } as const
  const { pitch } = await openHours({ ...car, priceRules: [] })
  await press('+ Weekly price')
  await see('= KES 6,250/day')
  await press('Add price')
  await save()
  expect(pitch.priceRules).toMatchObject([{ from: 0, to: 1440 }])
})
