/*
 * Shows one ticket in GoingRow under a fake clock, and checks that its wording changes as time
 * goes by.
 */
import type { AdventureTicket } from '@/core/api/records/ticket'
import { HOUR_MS, MINUTE_MS } from '@/rules'
import { openApp } from '@test/openApp'
import { pass, see } from '@test/person'
import { sandboxWhere } from '@test/sandboxWhere'

import { GoingRow } from './GoingRow'

const NOON = Date.parse('2027-01-12T12:00:00+03:00')

test('a class of tomorrow is today’s in the morning, and begins soon in the afternoon', async () => {
  jest.useFakeTimers({ now: NOON })
  const ticket = {
    id: 'yoga',
    status: 'confirmed',
    upcoming: true,
    spots: 1,
    adventure: { title: 'Yoga at sunset', type: 'yoga' },
    session: { startAt: '2027-01-13T17:30:00+03:00' },
  } as AdventureTicket
  const sandbox = sandboxWhere('/v1/adventures/tickets', () => Response.json([ticket]))
  await openApp('/', { routes: { index: GoingRow }, sandbox, as: 'renter' })
  await see('Tomorrow · 17:30')
  // 08:00 on the day of the class; the minute that passes lets the row's clock tick.
  jest.setSystemTime(NOON + 20 * HOUR_MS)
  await pass(MINUTE_MS)
  await see('Today · 17:30')
  // 17:00, and 17:01 once the minute has passed: 29 minutes before 17:30.
  jest.setSystemTime(NOON + 29 * HOUR_MS)
  await pass(MINUTE_MS)
  await see('In 29 min')
})
