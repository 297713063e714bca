import { inWeekend } from './dates'

/** A moment in the week of Friday, 5 March 2027, by Nairobi's clock. */
const at = (day: number, time: string) => `2027-03-0${day}T${time}:00+03:00`

test.each([
  [
    'on a Wednesday',
    at(3, '12:00'),
    { out: [at(5, '16:59'), at(8, '00:00')], in: [at(5, '17:00')] },
  ],
  ['on Friday evening', at(5, '20:00'), { out: [at(5, '19:00')], in: [at(5, '20:00')] }],
  ['on Saturday', at(6, '10:00'), { out: [at(6, '09:00')], in: [at(6, '11:00')] }],
  // In UTC this is still Saturday.
  ['early on Sunday', at(7, '01:00'), { out: [at(8, '00:00')], in: [at(7, '23:59')] }],
])('the weekend, %s', (_, now, starts) => {
  const isIn = (start: string) => inWeekend(start, Date.parse(now))
  expect(starts.in.filter(isIn)).toEqual(starts.in)
  expect(starts.out.filter(isIn)).toEqual([])
})
