/*
 * Checks that the unit is chosen before rounding: 999.6 stays in metres.
 */
import { formatDistance } from './figures'

test.each([
  [999.4, '999 m'],
  [999.6, '1000 m'],
  [1000, '1.0 km'],
  [1250, '1.3 km'],
])('%d metres read %s', (metres, text) => expect(formatDistance(metres)).toBe(text))
