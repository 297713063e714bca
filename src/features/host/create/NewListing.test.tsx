import { getCurrentPositionAsync } from 'expo-location'
import { router, useLocalSearchParams } from 'expo-router'
import { Text } from 'react-native'

import { personId } from '@sandbox/people/seed'
import { act, fireEvent, loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { button, press, see } from '@test/person'

import { NewListing } from './NewListing'

const Next = () => <Text>Photos of {useLocalSearchParams<{ id: string }>().id}</Text>
const routes = {
  'owner/listings': () => <Text>Elsewhere</Text>,
  'owner/new': NewListing,
  'owner/photos/[id]': Next,
  'owner/stay/[id]': Next,
}

const type = async (label: string, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text)

async function fillIn() {
  jest
    .mocked(getCurrentPositionAsync)
    .mockResolvedValueOnce({ coords: { latitude: -1.25, longitude: 36.8, accuracy: 9 } } as never)
  const opened = await openApp('/owner/new', { routes, as: 'renter' })
  await type('Title *', 'Ridgeways Turf')
  await type('Description *', 'Soft new turf, nets all round.')
  await type('Per hour (KES)', '750')
  await see(/KES 750 → you get KES 712 an hour/)
  await type('Per hour (KES)', '2,000')
  await see(/KES 2,000 → you get KES 1,900 an hour/)
  expect(await button('Next: add photos →')).toBeDisabled()
  await press('Use my current location')
  await see('Pinned at -1.25000, 36.80000')
  const { world } = opened.sandbox
  const own = () =>
    [...world.listings.values()].filter(({ ownerId }) => ownerId === personId('renter'))
  return { ...opened, own }
}

test('somebody lists a first pitch and goes on to its photos', async () => {
  const { own, sandbox } = await fillIn()
  await press('Next: add photos →')
  const [pitch] = own()
  await see(`Photos of ${pitch?.id}`)
  expect(pitch).toMatchObject({ status: 'draft', pricePerHour: 200_000, latitude: -1.25 })
  expect(sandbox.world.people.get(personId('renter'))?.record.is_owner).toBe(true)
})

/** Sends a pitch for KES 2,000, and never hears that it is there. */
async function listUnheard() {
  const opened = await fillIn()
  loseAnswers(/\/listings$/)
  await press('Next: add photos →')
  await see(/No connection/)
  expect(opened.own()).toHaveLength(1)
  return opened
}

test('a place whose answer got lost isn’t made twice', async () => {
  const { own, sandbox } = await listUnheard()
  useSandbox(sandbox)
  await press('Next: add photos →')
  await see(`Photos of ${own()[0]?.id}`)
  expect(own()).toHaveLength(1)
})

test('a place has the price and title that stand in the form, whichever answers got lost', async () => {
  const { own, sandbox } = await listUnheard()
  await type('Per hour (KES)', '200')
  await type('Title *', 'Ridgeways Astroturf')
  useSandbox(sandbox)
  loseAnswers(/\/listings\/(?!mine)[^/]+$/)
  await press('Next: add photos →')
  await see(/No connection/)
  expect(own()).toMatchObject([{ pricePerHour: 20_000 }])

  useSandbox(sandbox)
  await type('Per hour (KES)', '2,000')
  await press('Next: add photos →')
  await see(`Photos of ${own()[0]?.id}`)
  expect(own()).toMatchObject([{ pricePerHour: 200_000, title: 'Ridgeways Astroturf' }])
})

test('whoever has corrected what can’t be changed is asked, and needs to type nothing again', async () => {
  const { own, sandbox } = await listUnheard()
  await press('Court')
  await type('Per hour (KES)', '900')
  useSandbox(sandbox)
  await press('Next: add photos →')
  await see(/^It’s listed as “Pitch”/)
  expect(own()).toMatchObject([{ category: 'sports_pitch', pricePerHour: 200_000 }])
  await press('List it anew')
  await see(/^Photos of/)
  const [, court] = own()
  await see(`Photos of ${court?.id}`)
  expect(court).toMatchObject({ category: 'sports_court', pricePerHour: 90_000 })
})

test('whoever leaves while a place is being made hears of it, and can go on', async () => {
  const { own } = await fillIn()
  let answer = () => {}
  const asked = new Promise<void>((resolve) => (answer = resolve))
  const { fetch } = globalThis
  globalThis.fetch = async (input, init) => {
    if (/\/listings$/.test(String(input))) await asked
    return fetch(input, init)
  }
  await press('Next: add photos →')
  act(() => router.replace('/owner/listings'))
  await see('Elsewhere')
  answer()
  await press('Go on')
  await see(`Photos of ${own()[0]?.id}`)
})
