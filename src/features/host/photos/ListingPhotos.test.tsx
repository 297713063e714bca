import { listingId } from '@sandbox/listings/place'
import { addManager } from '@sandbox/testClient'
import { createSandbox, loseConnection, openApp, screen, waitFor } from '@test/openApp'
import { press, see, standIn } from '@test/person'

import { ListingPhotos } from './ListingPhotos'

const PITCH = listingId('mpaka-five')
const UPRIGHT = { widthPx: 900, heightPx: 1600 }

test('an upright cover gives way to a wide photo, or tells what to keep in view', async () => {
  const sandbox = createSandbox()
  const pitch = sandbox.world.listings.get(PITCH)!
  const [cover, wide] = pitch.images
  pitch.images = [
    { ...cover!, ...UPRIGHT },
    { ...wide!, widthPx: 1600, heightPx: 900 },
  ]
  const routes = { 'owner/photos/[id]': ListingPhotos }
  await openApp(`/owner/photos/${PITCH}`, { routes, sandbox, as: 'owner' })
  await press('Use a landscape photo as the cover')
  await waitFor(() => expect(pitch.images[0]?.id).toBe(wide?.id))
  await waitFor(() =>
    expect(screen.queryByText(/Your cover is a portrait photo/)).not.toBeOnTheScreen(),
  )

  await press('Listing photo')
  await press('What to keep in view')
  loseConnection()
  await press('Save')
  await see(/No connection|connection/i)
  expect(pitch.images[1]?.focalX ?? null).toBeNull()
})

test('whoever manages a place comes back to it, not to a list of their own', async () => {
  const sandbox = createSandbox()
  addManager(sandbox.world)
  const routes = {
    'owner/photos/[id]': ListingPhotos,
    'owner/manage/[id]': standIn('Their place'),
    'owner/listings': standIn('Start earning'),
  }
  await openApp(`/owner/photos/${PITCH}`, { routes, sandbox, as: 'manager' })
  await press('Done')
  await see('Their place')
})
