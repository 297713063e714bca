import type { QuoteLine } from '@/core/api/records/quote'
import { kes } from '@/rules'

import { priceLineText } from './HourlyPrice'

test.each<[Partial<QuoteLine>, 'hours' | 'days', string]>([
  [{ minutes: 60 }, 'hours', '1 hr × KES 2,500'],
  [
    { minutes: 90, adjustBps: 2500, label: 'Evening peak' },
    'hours',
    '1.5 hrs × KES 2,500 (+25% · Evening peak)',
  ],
  [{ minutes: 60, adjustBps: -1250 }, 'hours', '1 hr × KES 2,500 (−12.5%)'],
  [{ minutes: 600, unit: 'day', capped: true }, 'hours', '10 hrs → day price KES 2,500'],
  [{ minutes: 1440 }, 'days', '1 day × KES 2,500'],
  [{ minutes: 1500 }, 'days', '2 days × KES 2,500'],
])('a line of the price: %j in %s is %s', (line, units, text) => {
  expect(priceLineText({ minutes: 0, rateCents: kes(2500), adjustBps: 0, ...line }, units)).toBe(
    text,
  )
})
