import { shareImage } from '@/core/device/share'
import { captureView } from '@/core/device/viewShot'
import { listingId } from '@sandbox/listings/place'
import { loseAnswers, openApp, screen, useSandbox } from '@test/openApp'
import { press, see } from '@test/person'
import type { TestSandbox } from '@test/sandboxConnection'
import { sandboxWhere } from '@test/sandboxWhere'

import { ListingQr } from './ListingQr'

jest.mock('@/core/device/viewShot', () => ({ captureView: jest.fn() }))
jest.mock('@/core/device/share', () => ({ shareImage: jest.fn() }))

const PITCH = listingId('mpaka-five')
const open = (sandbox?: TestSandbox) =>
  openApp(`/owner/qr/${PITCH}`, { routes: { 'owner/qr/[id]': ListingQr }, sandbox, as: 'owner' })

test('a host prints the code of a place, and is told why it fails', async () => {
  jest.mocked(captureView).mockRejectedValueOnce(new Error('No room left on this phone.'))
  jest.mocked(captureView).mockResolvedValueOnce('file:///card.png')
  await open()
  await see('Mpaka Road Five-a-side')
  await press('🖨️ Print or save')
  await see(/No room left on this phone/)
  await press('🖨️ Print or save')
  expect(screen.queryByText(/No room left/)).toBeNull()
  expect(shareImage).toHaveBeenCalledWith('file:///card.png', 'Print or save your QR')
})

test('a code that may have been replaced can’t be printed any more', async () => {
  const { sandbox } = await open()
  await see(/Version 1\.$/)
  await press('Replace QR (lost or copied)')
  await press('Cancel')
  await press('Replace QR (lost or copied)')
  loseAnswers(/regenerate$|qr$/)
  await press('Replace')
  await see(/No connection/)
  expect(screen.queryByRole('button', { name: '🖨️ Print or save' })).toBeNull()

  useSandbox(sandbox)
  await press('Try again')
  await see(/Version 2\.$/)
})

test('a code is only called new once it is', async () => {
  let isDown = true
  const sandbox = sandboxWhere(`/v1/listings/${PITCH}/qr/regenerate`, () =>
    isDown ? new Response(null, { status: 503 }) : null,
  )
  await open(sandbox)
  await press('Replace QR (lost or copied)')
  await press('Replace')
  await see(/The QR wasn’t replaced/)
  await see(/Version 1\.$/)

  isDown = false
  await press('Replace QR (lost or copied)')
  await press('Replace')
  await see(/Version 2\.$/)
  expect(screen.queryByText(/wasn’t replaced/)).toBeNull()
})
