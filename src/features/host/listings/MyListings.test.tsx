import { Text } from 'react-native'

import { listingId } from '@sandbox/listings/place'
import {
  createSandbox,
  loseAnswers,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { pass, press, see } from '@test/person'

import { MyListings } from './MyListings'

const Next = () => <Text>Next</Text>
const routes = { 'owner/listings': MyListings, 'owner/new': Next }

/** Brian with one pitch only, so that there is one button of each kind. */
function withOnePitch() {
  const sandbox = createSandbox()
  const { listings } = sandbox.world
  const pitch = listings.get(listingId('mpaka-five'))!
  for (const { id, ownerId } of [...listings.values()]) {
    if (ownerId === pitch.ownerId && id !== pitch.id) listings.delete(id)
  }
  return { sandbox, pitch }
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
