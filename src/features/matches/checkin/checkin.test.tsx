import { encodeMatchQr, QR_STEP_SECONDS } from '@/rules'
import { idOf } from '@sandbox/ids'
import { matchWith } from '@sandbox/matches/matches'
import type { Role } from '@sandbox/people/seed'
import {
  createSandbox,
  cutDuring,
  fireEvent,
  loseConnection,
  openApp,
  screen,
  useSandbox,
} from '@test/openApp'
import { pass, press, see, standIn } from '@test/person'

import { ScanTeamQr } from './ScanTeamQr'
import { TeamQr } from './TeamQr'

const ID = idOf('match:today')
const routes = { 'match/qr': TeamQr, 'match/scan': ScanTeamQr, teams: standIn('Community') }

async function openAtPitch(as: Role) {
  const sandbox = createSandbox()
  const match = matchWith(sandbox.world, ID)!
  await openApp(`/match/scan?id=${ID}`, { routes, sandbox, as })
  const code = () => encodeMatchQr(ID, match.secret, Date.now())
  /** One code in view is read many times. */
  const scan = async (data = code()) => {
    const camera = await screen.findByLabelText('Camera')
    for (let reading = 0; reading < 3; reading += 1) fireEvent(camera, 'barcodeScanned', { data })
    await pass(0)
  }
  return { sandbox, match, scan }
}

test('a player scans the captain’s phone and is in; another code is told from it', async () => {
  const { match, scan } = await openAtPitch('striker')
  await scan('zuvo:b1:some-booking')
  await see(/That’s another code/)
  await scan()
  expect(match.checkedIn.size).toBe(0)
  await press('Try again')
  await scan()
  await see('Community')
  await see('You’re checked in ✅')
  expect(match.checkedIn.size).toBe(1)
})

test('whoever plays for neither side is told so', async () => {
  const { scan } = await openAtPitch('owner')
  await scan()
  await see(/You’re not in either squad for this match/)
})

test('an answer that got lost keeps nobody out', async () => {
  const { sandbox, match, scan } = await openAtPitch('striker')
  cutDuring(/checkin$/)
  await scan()
  await pass(6000)
  await see(/No connection/)
  expect(match.checkedIn.size).toBe(1)
  useSandbox(sandbox)
  await press('Try again')
  await scan()
  await see('Community')
})

test('the captain’s code goes on changing without a connection, in step with the server', async () => {
  // The first moment of a step, of a phone that is two hours late.
  const step = QR_STEP_SECONDS * 1000
  jest.setSystemTime(Math.ceil(Date.now() / step) * step)
  const ahead = 2 * 60 * 60 * 1000
  const sandbox = createSandbox({ now: () => Date.now() + ahead })
  const { secret } = matchWith(sandbox.world, ID)!
  await openApp(`/match/qr?id=${ID}`, { routes, sandbox, as: 'captain' })
  await see(/Refreshes in \d+s\./)
  const shown = () => screen.getByLabelText('Team QR').findByProps({ ecl: 'M' }).props.value
  expect(shown()).toBe(encodeMatchQr(ID, secret, Date.now() + ahead))
  loseConnection()
  await pass(step)
  expect(shown()).toBe(encodeMatchQr(ID, secret, Date.now() + ahead))
  await press('Done')
  await see('Community')
})
