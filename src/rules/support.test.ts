import { supportOpenAt, supportRef, supportReplyDueAt } from './support'

const nairobiTime = (time: string, day = 10) => new Date(`2027-03-${day}T${time}+03:00`)

test('support is open from 07:00 until just before 22:00 in Nairobi', () => {
  const times = ['06:59:59', '07:00:00', '21:59:59', '22:00:00', '00:00:00']
  expect(times.map((time) => supportOpenAt(nairobiTime(time)))).toEqual([
    false,
    true,
    true,
    false,
    false,
  ])
})

test.each([
  ['10:15:00', '12:15:00', 10],
  ['00:00:00', '09:00:00', 10],
  ['06:00:00', '09:00:00', 10],
  ['20:00:00', '22:00:00', 10],
  ['21:30:00', '08:30:00', 11],
  ['22:00:00', '09:00:00', 11],
  ['23:59:00', '09:00:00', 11],
])('asked at %s, an answer is due at %s on the %dth', (asked, due, day) => {
  expect(supportReplyDueAt(nairobiTime(asked))).toEqual(nairobiTime(due, day))
})

test('a reference has at least five digits', () => {
  expect(supportRef(2025, 7)).toBe('HLP-2025-00007')
  expect(supportRef(2025, 123_456)).toBe('HLP-2025-123456')
})
