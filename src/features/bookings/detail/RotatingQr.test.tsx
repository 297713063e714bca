import type { BookingQrKey } from '@/core/api/records/booking'
import { tuesdayAt } from '@sandbox/testClient'
import { showPart } from '@test/openApp'
import { see } from '@test/person'

import { RotatingQr } from './RotatingQr'

beforeEach(() => void jest.useFakeTimers({ now: tuesdayAt('10:00') }))
afterEach(() => void jest.useRealTimers())

const iso = (at: number) => new Date(at).toISOString()

test.each([
  ['an hour of today', tuesdayAt('10:30'), 'Valid until 10:30'],
  ['a night', tuesdayAt('00:30', 1), 'Valid until Wed, 13 Jan 00:30'],
  ['ten days of a pack', tuesdayAt('00:00', 10), 'Valid until the end of Thu, 21 Jan'],
])('the code of %s says until when it is good', async (_, until, words) => {
  const payload = {} as BookingQrKey['payload']
  const times = { valid_from: iso(tuesdayAt('09:00')), valid_until: iso(until) }
  showPart(<RotatingQr secret={{ payload, secret_hex: '00', ...times }} />)
  await see(words)
})
