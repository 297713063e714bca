import { HOUR_MS, MINUTE_MS } from '@/rules'
import { showPart } from '@test/openApp'
import { pass, see } from '@test/person'

import { HandleAndTime } from './HandleAndTime'

test('a post grows older while people look at it', async () => {
  jest.useFakeTimers()
  showPart(<HandleAndTime at={new Date(Date.now() - 3 * HOUR_MS).toISOString()} edited />)
  await see('3h · edited')
  jest.setSystemTime(Date.now() + 14 * HOUR_MS)
  await pass(MINUTE_MS)
  await see('17h · edited')
})
