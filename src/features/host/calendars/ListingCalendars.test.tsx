import { focusManager } from '@tanstack/react-query'
import { Linking } from 'react-native'

import { EXAMPLE_PATH } from '@sandbox/calendars/published'
import { PITCH } from '@sandbox/testClient'
import {
  act,
  createSandbox,
  fireEvent,
  loseAnswers,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { button, pass, press, see } from '@test/person'

import { ListingCalendars } from './ListingCalendars'

const EXAMPLE = `http://localhost:4010${EXAMPLE_PATH}`

async function openCalendars(sandbox = createSandbox()) {
  const routes = { 'owner/calendars/[id]': ListingCalendars }
  await openApp(`/owner/calendars/${PITCH}`, { routes, sandbox, as: 'owner' })
  return { sandbox, pitch: sandbox.world.listings.get(PITCH)! }
}

const typeLink = async (text: string) =>
  fireEvent.changeText(await screen.findByLabelText('Calendar link'), text)

test('a calendar is linked, can’t be read for a while, and is removed', async () => {
  const { sandbox, pitch } = await openCalendars()
  await typeLink(' https:// ')
  expect(await button('Link calendar')).toBeDisabled()
  await typeLink('https://example.com/mine.ics')
  await press('Link calendar')
  await see(/We couldn’t read that calendar link/)
  expect(screen.getByLabelText('Calendar link')).toHaveDisplayValue('https://example.com/mine.ics')

  await press('Booking.com')
  await typeLink(` ${EXAMPLE} `)
  await press('Link calendar')
  await see('Read now · 1 busy time blocked')
  expect(screen.queryByText(/We couldn’t read/)).toBeNull()
  expect(screen.getByLabelText('Calendar link')).toHaveDisplayValue('')

  sandbox.world.controls.calendarsDown = true
  await press('Sync now')
  await see('Couldn’t read it: The calendar doesn’t answer.')
  await press('Remove Booking.com')
  await pass(100)
  expect(pitch.inside.calendars).toEqual([])
  expect(screen.queryByText('Sync now')).toBeNull()
})

test('a calendar whose answer got lost is there at the next press, and only once', async () => {
  const { sandbox, pitch } = await openCalendars()
  await typeLink(EXAMPLE)
  loseAnswers(/calendars$/)
  await press('Link calendar')
  await see(/No connection/)
  useSandbox(sandbox)
  await press('Link calendar')
  await see('Read now · 1 busy time blocked')
  expect(pitch.inside.calendars).toHaveLength(1)
  expect(screen.getByLabelText('Calendar link')).toHaveDisplayValue('')

  // Whoever links it again by mistake is told so.
  await typeLink(EXAMPLE)
  await press('Link calendar')
  await see(/already linked/)
})

test('a sixth calendar can’t be linked until one is gone', async () => {
  const sandbox = createSandbox()
  const pitch = sandbox.world.listings.get(PITCH)!
  pitch.capacity = 3
  pitch.inside.calendars = ['1', '2', '3', '4', '5'].map((id) => ({
    id,
    label: `Site ${id}`,
    url: EXAMPLE,
    busy: [],
    readAt: null,
    triedAt: Infinity,
    error: null,
  }))
  await openCalendars(sandbox)
  await see(/^This listing has several places/)
  expect(screen.queryByText('Link a calendar')).toBeNull()
  await press('Remove Site 3')
  await see('Link a calendar')
})

test('Google’s calendar is connected in the browser, and shows on return', async () => {
  const opened = jest.spyOn(Linking, 'openURL').mockResolvedValue(true)
  const { sandbox } = await openCalendars()
  await press('Connect Google Calendar')
  await pass(100)
  act(() => focusManager.setFocused(false))
  const [page] = opened.mock.calls[0] ?? []
  await sandbox.fetch(new Request(page ?? '', { method: 'POST' }))
  act(() => focusManager.setFocused(true))
  await see(/^Connected as .+ · 3 busy times blocked · checked now$/)
  await press('Disconnect')
  await button('Connect Google Calendar')
})
