import { pickupExpiry } from './pickups'

test.each([
  ['today', '2027-03-05T23:59:00+03:00', '2027-03-06T00:00:00+03:00'],
  ['today', '2027-03-05T00:00:00+03:00', '2027-03-06T00:00:00+03:00'],
  ['flexible', '2027-03-05T23:59:00+03:00', '2027-03-12T23:59:00+03:00'],
] as const)('a post for %s, made %s, closes %s', (when, made, closes) => {
  expect(pickupExpiry(when, new Date(made))).toBe(Date.parse(closes))
})
