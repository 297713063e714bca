import { PITCH } from '@sandbox/testClient'
import { act, fireEvent, loseConnection, openApp, screen, useSandbox } from '@test/openApp'
import { button, pass, press, see } from '@test/person'

import { Papers } from './Papers'

const PERMIT = [{ kind: 'business_permit', label: 'Business permit' }]
const routes = { papers: () => <Papers listingId={PITCH} papers={PERMIT} /> }

test('a paper is sent, checked, refused with a reason and sent again', async () => {
  const { sandbox } = await openApp('/papers', { routes, as: 'owner' })
  await see('Not uploaded yet')
  loseConnection()
  await press('Upload: Business permit')
  await see(/No connection/)
  useSandbox(sandbox)
  const again = await button('Try again: Business permit')
  await pass(1000)
  await act(async () => fireEvent.press(again))
  await see('Being checked')
  await pass(100)
  screen.unmount()

  const paper = sandbox.world.listings.get(PITCH)?.inside.papers[0]
  Object.assign(paper ?? {}, { status: 'rejected', note: 'The stamp can’t be read.' })
  await openApp('/papers', { routes, as: 'owner', sandbox })
  await see('✗ Not accepted — The stamp can’t be read.')
  await press('Upload: Business permit')
  await see('Being checked')
  await pass(100)
  screen.unmount()

  Object.assign(sandbox.world.listings.get(PITCH)?.inside.papers[1] ?? {}, { status: 'accepted' })
  await openApp('/papers', { routes, as: 'owner', sandbox })
  await see('✓ Accepted')
  expect(screen.queryByRole('button')).toBeNull()
})
