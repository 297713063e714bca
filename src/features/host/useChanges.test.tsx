import { router } from 'expo-router'
import type { ComponentType } from 'react'

import { listingId } from '@sandbox/listings/place'
import type { Role } from '@sandbox/people/seed'
import { act, createSandbox, fireEvent, openApp, screen, waitFor } from '@test/openApp'
import { pass, press, see, standIn } from '@test/person'
import { slowDown } from '@test/sandboxConnection'

import { ManageListing } from './manage/ManageListing'
import { ServiceSettings } from './services/ServiceSettings'
import { StaySettingsScreen } from './stay/StaySettingsScreen'

type Form = { Screen: ComponentType; place: string; as: Role; label: string; typed: string[] }

test.each<[string, Form]>([
  [
    'the details of a place are',
    {
      Screen: ManageListing,
      place: 'mpaka-five',
      as: 'owner',
      label: 'Title',
      typed: ['Mpaka Road Five', 'Mpaka Road Five, with lights'],
    },
  ],
  [
    'the settings of a stay are',
    {
      Screen: StaySettingsScreen,
      place: 'riverside-flat',
      as: 'stayHost',
      label: 'How to get in',
      typed: ['Ask Mercy', 'Ask Mercy at the kiosk'],
    },
  ],
  [
    'a provider’s reach is',
    {
      Screen: ServiceSettings,
      place: 'musyoka-photos',
      as: 'photographer',
      label: 'Travel up to (km)',
      typed: ['12', '14'],
    },
  ],
])('what is typed while %s saved stays, and is saved next', async (_, form) => {
  const { Screen, place, as, label, typed } = form
  const sandbox = createSandbox()
  const open = async () => {
    await openApp(`/place/${listingId(place)}`, { routes: { 'place/[id]': Screen }, sandbox, as })
    if (Screen === ManageListing) {
      fireEvent.press(await screen.findByRole('tab', { name: 'Details' }))
    }
    return screen.findByLabelText(label)
  }

  const field = await open()
  for (const text of typed) {
    fireEvent.changeText(field, text)
    slowDown(/listings/, 1_000)
    await press(/^Save/)
    fireEvent.changeText(field, typed.at(-1))
    await pass(2_000)
    expect(field).toHaveDisplayValue(typed.at(-1)!)
  }
  screen.unmount()
  expect(await open()).toHaveDisplayValue(typed.at(-1)!)
})

test.each<[string, Form]>([
  [
    'a home',
    {
      Screen: StaySettingsScreen,
      place: 'riverside-flat',
      as: 'stayHost',
      label: 'Cleaning fee (KES)',
      typed: ['1,234'],
    },
  ],
  [
    'a menu',
    {
      Screen: ServiceSettings,
      place: 'musyoka-photos',
      as: 'photographer',
      label: 'Details (optional)',
      typed: ['With two lights'],
    },
  ],
])('what was changed about %s outlives the app, but not its screen', async (_, form) => {
  const { Screen, place, as, label, typed } = form
  const routes = { 'place/[id]': Screen, interests: standIn('Elsewhere') }
  const sandbox = createSandbox()
  const open = async () => {
    await openApp(`/place/${listingId(place)}`, { routes, sandbox, as })
    const [field] = await screen.findAllByLabelText(label)
    return field
  }
  const before = (await open())?.props.value
  fireEvent.changeText(screen.getAllByLabelText(label)[0]!, typed[0])
  await pass(0)
  // As the phone does it behind its gallery.
  screen.unmount()
  await open()
  await waitFor(() => expect(screen.getAllByLabelText(label)[0]).toHaveDisplayValue(typed[0]!))

  act(() => router.replace('/interests'))
  await see('Elsewhere')
  screen.unmount()
  await open()
  await pass(0)
  expect(screen.getAllByLabelText(label)[0]).toHaveDisplayValue(before)
})
