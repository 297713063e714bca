import { Text } from 'react-native'

import { listingId } from '@sandbox/listings/place'
import {
  act,
  createSandbox,
  fireEvent,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
  waitFor,
} from '@test/openApp'
import { pass, press, see } from '@test/person'

import { MyListings } from './MyListings'

const Next = () => <Text>Next</Text>
const routes = { 'owner/listings': MyListings, 'owner/new': Next }

/** Brian with these places only. */
function withPlaces(...keys: string[]) {
  const sandbox = createSandbox()
  const { listings } = sandbox.world
  const places = keys.map((key) => listings.get(listingId(key))!)
  for (const listing of [...listings.values()]) {
    if (listing.ownerId === places[0]?.ownerId && !places.includes(listing)) {
      listings.delete(listing.id)
    }
  }
  return { sandbox, places }
}

/** One, so that there is one button of each kind. */
function withOnePitch() {
  const { sandbox, places } = withPlaces('mpaka-five')
  return { sandbox, pitch: places[0]! }
}

test('a place is paused and brought back from its card, and the chips follow', async () => {
  const { sandbox, pitch } = withOnePitch()
  await openApp('/owner/listings', { routes, sandbox, as: 'owner' })
  await press('Live · 1')
  await press('❚❚ Pause')
  await press('Pause')
  await see('No listings with this status.')
  expect(pitch.status).toBe('paused')

  await press('Paused · 1')
  await see('Hidden from Explore and search. Existing bookings still go ahead.')
  loseConnection()
  await press('▶ Resume')
  await see(/No connection/)
  expect(pitch.status).toBe('paused')
})

test('while one place is brought back on a slow line, another can be', async () => {
  const { sandbox, places } = withPlaces('mpaka-five', 'school-lane-seven')
  for (const place of places) place.status = 'paused'
  const answers: (() => void)[] = []
  const fetch = async (request: Request) => {
    if (request.url.endsWith('/resume')) await new Promise<void>((answer) => answers.push(answer))
    return sandbox.fetch(request)
  }
  await openApp('/owner/listings', { routes, sandbox: { ...sandbox, fetch }, as: 'owner' })
  const [first, second] = await screen.findAllByRole('button', { name: '▶ Resume' })
  await act(async () => {
    fireEvent.press(first!)
    fireEvent.press(first!)
  })
  expect(first).toBeDisabled()
  await act(async () => fireEvent.press(second!))
  expect(second).toBeDisabled()
  await waitFor(() => expect(answers).toHaveLength(2))
  for (const answer of answers) answer()
  await waitFor(() => expect(screen.getAllByText('❚❚ Pause')).toHaveLength(2))
})

test('what went wrong with one place stays in sight when another is tried', async () => {
  const { sandbox, places } = withPlaces('mpaka-five', 'school-lane-seven')
  for (const place of places) place.status = 'paused'
  await openApp('/owner/listings', { routes, sandbox, as: 'owner' })
  const [first, second] = await screen.findAllByRole('button', { name: '▶ Resume' })
  loseConnection()
  await act(async () => fireEvent.press(first!))
  await see(/No connection/)

  useSandbox(sandbox)
  await act(async () => fireEvent.press(second!))
  await see('❚❚ Pause')
  await see(/No connection/)
  await press('▶ Resume')
  await waitFor(() => expect(screen.queryByText(/No connection/)).toBeNull())
})

test('a pause whose answer got lost isn’t refused when it is asked for again', async () => {
  const { sandbox, pitch } = withOnePitch()
  await openApp('/owner/listings', { routes, sandbox, as: 'owner' })
  await press('❚❚ Pause')
  loseAnswers(/\/pause$/)
  await press('Pause')
  await see(/No connection/)
  expect(pitch.status).toBe('paused')

  useSandbox(sandbox)
  await press('❚❚ Pause')
  await press('Pause')
  await see('▶ Resume')
  expect(screen.queryByText(/Only live listings/)).toBeNull()
})

test.each([
  {
    name: 'sent back for three reasons',
    status: 'rejected' as const,
    reasons: ['Title', 'Price', 'Photos'],
    photos: 3,
    told: [
      'Title and 2 more — open the listing to see exactly what to change.',
      '• Add 1 more photo (4 needed)',
    ],
  },
  {
    name: 'a draft without photos',
    status: 'draft' as const,
    reasons: [],
    photos: 0,
    told: ['+ Add photos', '• Add 4 more photos (4 needed)'],
  },
])('a place says what it still needs: $name', async ({ status, reasons, photos, told }) => {
  const { sandbox, pitch } = withOnePitch()
  Object.assign(pitch, { status, images: pitch.images.slice(0, photos) })
  pitch.inside.sentBack = {
    reasons: reasons.map((title) => ({ code: title, title, fix: '' })),
  }
  await openApp('/owner/listings', { routes, sandbox, as: 'owner' })
  for (const text of told) await see(text)
  expect(screen.queryByText('❚❚ Pause')).toBeNull()
})

test('on a slow line, nobody waits to hear who is there before they see their places', async () => {
  const { sandbox } = withOnePitch()
  const fetch = (request: Request) =>
    request.url.includes('/occupancy/')
      ? new Promise<Response>(() => {})
      : Promise.resolve(sandbox.fetch(request))
  await openApp('/owner/listings', { routes, sandbox: { ...sandbox, fetch }, as: 'owner' })
  await pass(2_000)
  await see('❚❚ Pause')
})

test('somebody without a place is led to their first one', async () => {
  await openApp('/owner/listings', { routes, as: 'renter' })
  await press('+ Add your first listing')
  await see('Next')
})
