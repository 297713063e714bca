import { HOUR_MS, MINUTE_MS } from '@/rules'
import { screen, showPart } from '@test/openApp'
import { normalizer } from '@test/person'

import { HoldCountdown } from './PayTicket'

test.each([
  [2 * HOUR_MS, /^Held for you until (\w+, \d+ \w+ )?\d\d:\d\d$/],
  [10 * MINUTE_MS - 1, /^Held for you for 9:5\d$/],
  [0, /^Your hold has run out/],
])('a place that is kept for another %d ms says so', (leftMs, text) => {
  showPart(<HoldCountdown until={new Date(Date.now() + leftMs).toISOString()} />)
  expect(screen.getByText(text, { normalizer })).toBeOnTheScreen()
})
