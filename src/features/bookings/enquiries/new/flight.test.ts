import { missingIn, timesOf, type Flight } from './flight'
import { peopleIn } from './useSendEnquiry'

const FLIGHT: Flight = {
  trip: 'return',
  when: { date: '2027-02-27', hour: 8 },
  hours: 2,
  back: { daysAway: 2, hour: 7 },
  from: 'Wilson',
  to: 'Mara',
  passengers: '3 of us',
  luggage: '',
  budget: '',
  message: '',
}

const NOW = Date.parse('2027-02-02T12:00:00+03:00')

test.each<[string, Partial<Flight>, boolean]>([
  ['flies back days later', {}, true],
  ['would be back before it leaves', { back: { daysAway: 0, hour: 8 } }, false],
  ['goes nowhere', { to: ' M ' }, false],
  ['is scenic, and needs no destination', { trip: 'scenic', to: '' }, true],
  ['has more people than seats', { passengers: '6' }, false],
  ['has nobody on it', { passengers: '' }, false],
  ['leaves tomorrow', { when: { date: '2027-02-03', hour: 8 } }, false],
])('a flight that %s', (_, changes, expected) => {
  expect(missingIn({ ...FLIGHT, ...changes }, 5, NOW) === undefined).toBe(expected)
})

test('the flight back counts its days from the departure, over the end of a month', () => {
  expect(timesOf(FLIGHT).end.toISOString()).toBe('2027-03-01T04:00:00.000Z')
})

test.each([
  ['', 0],
  ['80 people', 80],
  ['1,200', 1200],
  ['80-100', 100],
])('“%s” is %i guests', (typed, people) => {
  expect(peopleIn(typed)).toBe(people)
})
