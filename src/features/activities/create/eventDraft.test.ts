import { eatDateAt } from '@/rules'

import { bodyOfEvent, newEvent, problemOfEvent, type EventDraft } from './eventDraft'

const TODAY = '2027-01-12'

const CONCERT: EventDraft = {
  ...newEvent(TODAY),
  title: 'Benga by the lake',
  description: 'Three bands from five o’clock, and fish.',
  pin: { lat: -0.1, lng: 34.75 },
  place: 'Dunga beach',
}
const ONLINE = { attendance: 'online', pin: null, place: '' } as const

test.each<[string, Partial<EventDraft>, RegExp | undefined]>([
  ['all there, with two free ticket types', {}, undefined],
  ['a date that is over', { date: '2027-01-11' }, /^Mon, 11 Jan, 18:00 has passed/],
  ['no pin', { pin: null }, /pin/],
  ['online, without a place', ONLINE, undefined],
  ['online and here, without a place', { ...ONLINE, attendance: 'hybrid' }, /pin/],
  ['a link without its s', { ...ONLINE, link: 'http://meet.example.com/a' }, /https/],
  ['a bad link from before it was in person', { link: 'meet' }, undefined],
  ['more tickets than people', { capacity: '100' }, /add up to 120/],
  ['more people than there may be', { capacity: '5001' }, /1 to 5,000/],
  ['a goal of KES 10', { collecting: true, goal: '10' }, /KES 50/],
  ['a goal of KES 10 for nothing', { goal: '10' }, undefined],
  ['only contributions, whatever the tickets', { ticketing: false, capacity: '0' }, undefined],
])('%s', (_, typed, problem) => {
  const found = problemOfEvent({ ...CONCERT, ...typed }, eatDateAt(TODAY, 0))
  if (problem) expect(found).toMatch(problem)
  else expect(found).toBeUndefined()
})

test.each<[string, Partial<EventDraft>, object, string[]]>([
  [
    'a concert',
    { link: 'https://meet.example.com/a', goal: '5000' },
    { meeting_point: 'Dunga beach', price_cents: 0, capacity: 200, ticketing: true },
    ['online_url', 'contributions_open', 'goal_cents'],
  ],
  [
    'a talk that is online',
    { attendance: 'online', place: 'Zoom' },
    { meeting_point: 'Zoom' },
    ['latitude', 'longitude', 'online_url'],
  ],
  [
    'a harambee',
    { ticketing: false, goal: '250,000' },
    {
      ticketing: false,
      capacity: 5000,
      tiers: [],
      contributions_open: true,
      goal_cents: 25_000_000,
    },
    [],
  ],
])('what is sent of %s', (_, typed, sent, left) => {
  const body = bodyOfEvent({ ...CONCERT, ...typed })
  expect(body).toMatchObject(sent)
  for (const key of left) expect(body).not.toHaveProperty(key)
})
