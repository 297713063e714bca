import { missingAngles, VENUE_ANGLES } from './conditionRecords'

test('the photos still to take come in the order of the walk round the car', () => {
  expect(missingAngles('car', ['boot', 'front'])).toEqual([
    'rear',
    'driver_side',
    'passenger_side',
    'interior_front',
    'interior_rear',
    'dashboard',
  ])
  expect(missingAngles('venue', VENUE_ANGLES)).toEqual([])
  expect(missingAngles('parking', [])).toEqual([])
})
