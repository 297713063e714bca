import type { ChatMessage } from '@/core/api/records/chat'

import { dayLabel } from '../dayLabel'
import { chatRows } from './chatRows'

type Said = [clock: string, senderId?: string]

/** A conversation in Nairobi as it is drawn: "day" lines, and what stands above each message. */
function drawn(said: Said[], group = false) {
  const messages = said.map(([clock, senderId], index) => ({
    id: String(index),
    threadId: '',
    content: '',
    mentions: [],
    leakageFlagged: false,
    senderId,
    type: senderId ? 'text' : 'system',
    createdAt: `2027-01-${clock.length > 8 ? clock.replace(' ', 'T') : `12T${clock}`}+03:00`,
  })) as ChatMessage[]
  return chatRows(messages, group, '2027-02-01').map((row) =>
    row.kind === 'day'
      ? row.label
      : [row.showSender && 'name', row.tight && 'tight'].filter(Boolean).join(' '),
  )
}

const TUESDAY = 'Tue, 12 Jan'

test.each<[what: string, said: Said[], rows: string[]]>([
  [
    'goes on within five minutes',
    [
      ['10:00:00', 'a'],
      ['10:04:59', 'a'],
    ],
    ['name', 'tight'],
  ],
  [
    'begins anew after five',
    [
      ['10:00:00', 'a'],
      ['10:05:00', 'a'],
    ],
    ['name', 'name'],
  ],
  [
    'begins anew with another person',
    [
      ['10:00:00', 'a'],
      ['10:00:01', 'b'],
    ],
    ['name', 'name'],
  ],
  [
    'begins anew after a note',
    [['10:00:00', 'a'], ['10:00:01'], ['10:00:02', 'a']],
    ['name', 'name', 'name'],
  ],
])('a run of messages %s', (_, said, rows) => {
  expect(drawn(said)).toEqual([TUESDAY, ...rows])
})

test('in a group, each message says who wrote it', () => {
  expect(
    drawn(
      [
        ['10:00:00', 'a'],
        ['10:00:01', 'a'],
      ],
      true,
    ),
  ).toEqual([TUESDAY, 'name', 'name tight'])
})

test('a day begins at midnight in Nairobi', () => {
  expect(
    drawn([
      ['12 23:59:59', 'a'],
      ['13 00:00:00', 'a'],
    ]),
  ).toEqual([TUESDAY, 'name', 'Wed, 13 Jan', 'name'])
  expect(dayLabel('2027-01-13T00:00:00+03:00', '2027-01-13')).toBe('Today')
  expect(dayLabel('2027-01-12T23:59:00+03:00', '2027-01-13')).toBe('Yesterday')
})
